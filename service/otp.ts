import { createHmac, randomBytes } from 'node:crypto';

const ALPHABET = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
const STEP = 30_000;

const decoded = (secret: string) => {
  const bits = [...secret].map((letter) => ALPHABET.indexOf(letter).toString(2).padStart(5, '0')).join('');
  return Buffer.from((bits.match(/.{8}/g) ?? []).map((byte) => Number.parseInt(byte, 2)));
};

export const newOtpSecret = () =>
  [...randomBytes(32)].map((byte) => ALPHABET[byte % ALPHABET.length]).join('');

/** The six digits that a device with this secret shows at a time. */
export const otpCode = (secret: string, time: Date): string => {
  const counter = Buffer.alloc(8);
  counter.writeBigUInt64BE(BigInt(Math.floor(time.getTime() / STEP)));
  const hash = createHmac('sha1', decoded(secret)).update(counter).digest();
  const offset = hash[hash.length - 1]! & 15;
  return String((hash.readUInt32BE(offset) & 0x7fffffff) % 1_000_000).padStart(6, '0');
};

/** Clocks differ: the codes before and after the present one are good too. */
export const isOtpCode = (secret: string, code: string, now: Date): boolean =>
  [-STEP, 0, STEP].some((shift) => otpCode(secret, new Date(now.getTime() + shift)) === code);
