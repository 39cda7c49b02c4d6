import type { Envelope } from '@/data/model/server';

type Absent = null | undefined;
type Result<Answer> = Answer extends Absent ? null : Answer extends { result: infer Value } ? Value : Answer;

/** What an answer is about: its `result`, or the whole of an answer that has none. */
export const getResponseResult = <Answer>(answer: Answer) => {
  const record = answer as { result?: unknown } | Absent;
  return (record ? ('result' in record ? record.result : record) : null) as Result<Answer>;
};

const SIDE_PARTS = ['impactedItems', 'extraData', 'deletedItems', 'badgeIds'];

/** Not every answer of the service comes in an envelope, nor has each a result. Records find it under `result`. */
export function inEnvelope(answer: unknown) {
  const fields: object = Object(answer);
  if (!['result', ...SIDE_PARTS].some((part) => part in fields)) return { result: answer };
  // The service may also name the parts that it has nothing for.
  const told = Object.entries(fields).filter(([name, part]) => part !== null || !SIDE_PARTS.includes(name));
  if ('result' in fields) return Object.fromEntries(told);
  const beside = told.filter(([name]) => SIDE_PARTS.includes(name));
  const own = told.filter(([name]) => !SIDE_PARTS.includes(name));
  return { ...Object.fromEntries(beside), result: own.length > 0 ? Object.fromEntries(own) : null };
}

/** For a change that shows at once: an answer without a body would pass for one that is still to come. */
export const NO_BODY: Envelope<null> = { result: null };

/** What else a change touched, or one part of it. */
export function getImpactedItems<Items extends object>(
  answer: { impactedItems?: Items } | Absent,
): Partial<Items> | null;
export function getImpactedItems<Items extends object, Key extends keyof Items>(
  answer: { impactedItems?: Items } | Absent,
  key: Key,
): Items[Key] | null | undefined;
export function getImpactedItems(answer: { impactedItems?: object } | Absent, key?: PropertyKey) {
  if (!answer) return null;
  const items = answer.impactedItems ?? {};
  return key === undefined ? items : items[key as keyof typeof items];
}

export const getExtraData = <Extra extends object, Key extends keyof Extra>(
  answer: { extraData?: Extra } | Absent,
  key: Key,
) => (answer ? answer.extraData?.[key] : null);
