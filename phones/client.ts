import { afterEach, expect, vi } from 'vitest';
import { START } from '../tools/testTime';
import { type Phone, startPhone } from './phone';

// For the worlds that journeys build before there is a phone.
vi.setSystemTime(START);

const phones: Phone[] = [];

/** A phone with the client open on it. Whatever it would warn of fails the journey. */
export const openClient: typeof startPhone = async (...opening) => {
  const phone = await startPhone(...opening);
  phones.push(phone);
  return phone;
};

afterEach(() => expect(phones.splice(0).flatMap(({ complaints }) => complaints)).toEqual([]));
