type ValueOf<Enum> = Enum[keyof Enum];

export const StatPeriodFilter = { DAY: 0, WEEK: 1, MONTH: 2 } as const;
export type StatPeriodFilter = ValueOf<typeof StatPeriodFilter>;

export const StatProjectFilter = { ALL: 0, PRO: 1, PERSO: 2 } as const;
export type StatProjectFilter = ValueOf<typeof StatProjectFilter>;

/** Whether a card's window begins with the current day, week or month, or ends with it. */
export const TodayPos = { START_TODAY: 'START_TODAY', END_TODAY: 'END_TODAY' } as const;
export type TodayPos = ValueOf<typeof TodayPos>;

export const ChartType = { SIMPLE_COUNT: 'count', PROGRESS_COUNT: 'progress' } as const;

/** The service's names of the statistics. */
export const StatType = {
  STATCARD_TASK_PLANNED: 'p4gdmgyk',
  TASK_COMPLETED: 'j3z6ozor',
  STATCARD_TASK_IMPORTANT: '6xzyk03p',
  STATCARD_BUZZ_SENT: 'ly0mrzx1',
  DELEGATE_TASKS: 'j90w9geo',
  STATCARD_TASK_ASSIGNED_TODO: 'e80e4zlq',
  STATCARD_TASK_ASSIGNED: 'lkgj90yx',
  STATCARD_REWARD_SENT: '43z530kx',
} as const;
