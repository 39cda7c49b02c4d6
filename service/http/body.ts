import type * as Server from '@/data/model/server';
import { createTimeslot } from '@/data/time';
import { malformed, wrong } from './refusals';
import { empty, tooLong } from './texts';

type Reader<Value> = (value: unknown, key: string) => Value;
type Shape = Record<string, Reader<unknown>>;
type Fields<S extends Shape> = { [Key in keyof S]?: ReturnType<S[Key]> };

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The known keys of a body, each of the type that the shape asks for. An absent key stays absent. */
export const read = <S extends Shape>(body: unknown, shape: S): Fields<S> => {
  if (body !== undefined && !isRecord(body)) throw malformed('the body is no record');
  const fields: Record<string, unknown> = {};
  for (const [key, reader] of Object.entries(shape)) {
    const value = body?.[key];
    if (value !== undefined) fields[key] = reader(value, key);
  }
  return fields as Fields<S>;
};

const reader =
  <Value>(what: string, holds: (value: unknown) => value is Value): Reader<Value> =>
  (value, key) => {
    if (!holds(value)) throw malformed(`${key} is no ${what}`);
    return value;
  };

const isDay = (value: unknown): value is Server.Day =>
  typeof value === 'string' && /^\d{4}-\d\d-\d\d$/.test(value) && !Number.isNaN(Date.parse(value));

export const text = reader('text', (value): value is string => typeof value === 'string');
/** A text that somebody typed as the name of something. */
export const name =
  (longest = Number.POSITIVE_INFINITY): Reader<string> =>
  (value, key) => {
    const typed = text(value, key);
    if (typed.trim() === '') throw wrong(empty(key));
    if (typed.length > longest) throw wrong(tooLong(key, longest));
    return typed;
  };

export const flag = reader('flag', (value): value is boolean => typeof value === 'boolean');
export const number = reader('number', (value): value is number => Number.isFinite(value));
/** A number, or one as it was typed: "12.5". */
export const decimal: Reader<number> = (value, key) =>
  number(typeof value === 'string' && /^-?(\d+\.?\d*|\.\d+)$/.test(value) ? Number(value) : value, key);
export const wholeNumber = reader('whole number', (value): value is number => Number.isInteger(value));
export const place = reader(
  'place',
  (value): value is number => Number.isInteger(value) && Number(value) >= 0,
);
export const day = reader('day', isDay);
export const color = reader(
  'colour',
  (value): value is Server.Color => typeof value === 'string' && /^[0-9A-F]{6}$/.test(value),
);

export const oneOf = <const Value>(...values: readonly Value[]) =>
  reader('known value', (value): value is Value => values.includes(value as Value));

export const orNull =
  <Value>(inner: Reader<Value>): Reader<Value | null> =>
  (value, key) =>
    value === null ? null : inner(value, key);

export const list =
  <Value>(inner: Reader<Value>): Reader<Value[]> =>
  (value, key) => {
    if (!Array.isArray(value)) throw malformed(`${key} is no list`);
    return value.map((item) => inner(item, key));
  };

export const record =
  <S extends Shape>(shape: S): Reader<Fields<S>> =>
  (value, key) => {
    if (!isRecord(value)) throw malformed(`${key} is no record`);
    return read(value, shape);
  };

/** A record that lacks none of its keys. */
export const whole =
  <S extends Shape>(shape: S): Reader<Required<Fields<S>>> =>
  (value, key) => {
    const fields = record(shape)(value, key);
    for (const name of Object.keys(shape)) needed(fields[name], name);
    return fields as Required<Fields<S>>;
  };

/** Any keys, each with a value of one kind. */
export const recordOf =
  <Value>(inner: Reader<Value>): Reader<Record<string, Value>> =>
  (value, key) => {
    if (!isRecord(value)) throw malformed(`${key} is no record`);
    return Object.fromEntries(Object.entries(value).map(([name, content]) => [name, inner(content, name)]));
  };
export const anything: Reader<unknown> = (value) => value;

/** Refuses a body that lacks what the request cannot do without. */
export const needed = <Value>(value: Value | undefined, key: string): Value => {
  if (value === undefined) throw malformed(`${key} is missing`);
  return value;
};

/** An instant on the calendar. The end of a day may come as offset 96, and is kept as the start of the next one. */
export const timeslot: Reader<Server.Timeslot> = (value, key) => {
  const given = record({ date: day, offset: place, unit: oneOf('d', 'h', 'min') })(value, key);
  const { date, offset = 0, unit = 'd' } = given;
  if (date === undefined || offset > 96) throw malformed(`${key} is no timeslot`);
  return createTimeslot(date, offset, unit);
};

/** A list of values whose types depend on a field; whoever reads it knows that field. */
export const values = list(anything);
