export { updateAnchorBounds } from './anchorBounds';
export { cascade, pushSuccessors } from './cascade';
export * from './halfYears';
export { applyPlanningMode, type Plan, type PlanLink, type PlannedTask } from './plan';
export { computeTaskBoundariesFromTimelog } from './timelogBounds';
export { shiftTimelogs } from './timelogShift';
export { type ComputedTimelog, computeTimelog, getComputedTaskMemberTimelogs } from './timelogs';
export { getCompletionFromTotals, getTaskTotals, reduceTimelogsToTaskTimelogs } from './totals';
export { widenSchedule } from './widenSchedule';
