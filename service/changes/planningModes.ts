import type { PlanningMode } from '@/data/model/server';
import { PLANNING_MODES } from '@/data/time';

const { START, FINISH, LENGTH, START_FINISH, START_LENGTH, FINISH_LENGTH } = PLANNING_MODES;
type Part = typeof START | typeof FINISH | typeof LENGTH;

/** Each part that somebody sets joins the mode until it has two. */
export const withPart = (mode: PlanningMode | null, part: Part): PlanningMode => {
  if (mode === null || mode === part) return part;
  if (mode.length === 2) return mode;
  const parts = [mode, part];
  if (!parts.includes(LENGTH)) return START_FINISH;
  return parts.includes(START) ? START_LENGTH : FINISH_LENGTH;
};

export const withoutPart = (mode: PlanningMode | null, part: Part): PlanningMode | null => {
  const left = mode?.replace(part, '');
  return left ? (left as PlanningMode) : null;
};
