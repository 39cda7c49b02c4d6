export const TASK_FILTERS_GROUPS = { or: 'or', and: 'and' } as const;
export const BUZZ_FILTERS_GROUPS = TASK_FILTERS_GROUPS;

export const BUZZ_FILTERS_TYPES = {
  text: 'text',
  date: 'date',
  number: 'number',
  bool: 'bool',
  in: 'in',
} as const;
export const TASK_FILTERS_TYPES = {
  ids: 'ids',
  ...BUZZ_FILTERS_TYPES,
  relationSimple: 'relation_simple',
  relationMultiple: 'relation_multiple',
  customField: 'custom_field',
} as const;

const listModes = {
  with: 'with',
  or: 'or',
  and: 'and',
  only: 'only',
  notEither: 'noteither',
  neither: 'neither',
  without: 'without',
} as const;

export const BUZZ_FILTERS_MODES = {
  text: {
    is: 'is',
    isNot: 'isnot',
    startsWith: 'startswith',
    contains: 'contains',
    containsNot: 'containsnot',
    known: 'known',
    unknown: 'unknown',
  },
  date: {
    is: 'is',
    before: 'before',
    after: 'after',
    between: 'between',
    known: 'known',
    unknown: 'unknown',
    smartDate: 'smartdate',
  },
  number: {
    greaterThan: 'gt',
    greaterThanOrEqual: 'gte',
    lesserThan: 'lt',
    lesserThanOrEqual: 'lte',
    equal: 'eq',
    between: 'between',
    known: 'known',
    unknown: 'unknown',
  },
  bool: { true: 'true', false: 'false' },
  in: listModes,
} as const;
export const TASK_FILTERS_MODES = { ids: {}, ...BUZZ_FILTERS_MODES, relation_multiple: listModes } as const;

export const TASK_FILTERS_FIELDS = {
  name: { field: 'name', type: 'text' },
  hr_id: { field: 'hr_id', type: 'text' },
  number: { field: 'number', type: 'number' },
  startDate: { field: 'start_date', type: 'date' },
  endDate: { field: 'end_date', type: 'date' },
  states: { field: 'states', type: 'in' },
  projects: { field: 'projects', type: 'ids' },
  labels: { field: 'labels', type: 'in' },
  members: { field: 'members' },
} as const;
export const BUZZ_FILTERS_FIELDS = {
  buzzTypeCode: { field: 'buzz_type', type: 'in' },
  seen: { field: 'seen', type: 'in' },
} as const;

export const TASK_FILTERS_SMART_DATES = {
  today: 'today',
  yesterday: 'yesterday',
  currentWeek: 'currentweek',
  previousWeek: 'previousweek',
  last30Days: 'last30days',
  currentMonth: 'currentmonth',
  previousMonth: 'previousmonth',
  last6Months: 'last6month',
  last12Months: 'last12month',
  currentYear: 'currentyear',
  previousYear: 'previousyear',
} as const;

export const TASK_FILTERS_STATES = {
  notCompleted: 'not_finished',
  completed: 'finished',
  late: 'late',
  inTime: 'in_time',
  toCome: 'forthcoming',
  planned: 'planned',
  notPlanned: 'unplanned',
  anchored: 'anchor',
  notAnchored: 'not_anchor',
} as const;
