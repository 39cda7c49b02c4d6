import type * as Server from '@/data/model/server';
import { day, list, needed, read, whole, wholeNumber } from '../http/body';
import { found } from '../http/refusals';

const timeblocks = list(whole({ offset: wholeNumber, length: wholeNumber }));

/** Gives the weekday as it is afterwards. */
export const changeWeekday = (owner: { calendar: Server.Calendar }, weekday: string, body: unknown) => {
  const { days } = owner.calendar;
  const old = found(days.find((candidate) => String(candidate.weekday) === weekday));
  const changed = { ...old, timeblocks: needed(read(body, { timeblocks }).timeblocks, 'timeblocks') };
  owner.calendar = { ...owner.calendar, days: days.map((other) => (other === old ? changed : other)) };
  return changed;
};

export const addOffDay = (owner: { offDays: Server.Day[] }, body: unknown) => {
  owner.offDays = [...new Set([...owner.offDays, needed(read(body, { date: day }).date, 'date')])];
};

export const removeOffDay = (owner: { offDays: Server.Day[] }, date: string) => {
  found(owner.offDays.find((offDay) => offDay === date));
  owner.offDays = owner.offDays.filter((offDay) => offDay !== date);
};
