/** One character for each fixed component, so that a mode can be built by joining them in this order. */
export const PLANNING_MODES = {
  START: 's',
  FINISH: 'f',
  LENGTH: 'l',
  START_FINISH: 'sf',
  START_LENGTH: 'sl',
  FINISH_LENGTH: 'fl',
} as const;

export type PlanningMode = (typeof PLANNING_MODES)[keyof typeof PLANNING_MODES];
type MaybeMode = PlanningMode | null | undefined;

export const hasStart = (mode: MaybeMode) => !!mode?.includes(PLANNING_MODES.START);
export const hasFinish = (mode: MaybeMode) => !!mode?.includes(PLANNING_MODES.FINISH);
export const hasLength = (mode: MaybeMode) => !!mode?.includes(PLANNING_MODES.LENGTH);
/** Two components give the third. */
export const isPlanned = (mode: MaybeMode) => mode?.length === 2;
