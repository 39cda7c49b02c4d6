import type { NotificationFilter } from '@/data/model';
import { BUZZ_TYPE_CODE as code } from '@/data/model/buzzTypes';
import { BUZZ_FILTERS_FIELDS, BUZZ_FILTERS_MODES } from '@/data/model/filterGrammar';
import type { TextKey } from '@/i18n';

type Field = keyof typeof BUZZ_FILTERS_FIELDS;
export type OptionValue = boolean | string;

/** What is ticked, in the order of the ticks. */
type SelectedOptions = Record<Field, readonly OptionValue[]>;

export interface FilterSection {
  field: Field;
  label: TextKey;
  options: readonly { value: OptionValue; label: TextKey }[];
}

const state = 'buzzListScreen.buzzFilter.stateFilter';
const event = 'buzzListScreen.buzzFilter.eventFilter';

export const filterSections: readonly FilterSection[] = [
  {
    field: 'seen',
    label: `${state}.filterLabel`,
    options: [
      { value: true, label: `${state}.readLabel` },
      { value: false, label: `${state}.unreadLabel` },
    ],
  },
  {
    field: 'buzzTypeCode',
    label: `${event}.filterLabel`,
    options: [
      { value: code.TASK_STATUS_CREATE, label: `${event}.taskCreationLabel` },
      { value: code.COMMENT, label: `${event}.commentLabel` },
      { value: code.MEMBER_ON_TASK, label: `${event}.memberLabel` },
      { value: code.USER_ON_TASK, label: `${event}.userLabel` },
      { value: code.TASK_MOVED, label: `${event}.taskMovedLabel` },
      { value: code.TASK_COMPLETION_UPDATED, label: `${event}.taskCompletionUpdatedLabel` },
      { value: code.MEMBER_ON_ACTION, label: `${event}.memberOnActionLabel` },
      { value: code.ATTACHMENT_ADDED, label: `${event}.attachmentAddedLabel` },
      { value: code.TASK_PLAN, label: `${event}.taskPlanLabel` },
      { value: code.TASK_TIMELOG, label: `${event}.taskTimelogLabel` },
      { value: code.TASK_CONSTRAINT, label: `${event}.taskConstraintLabel` },
      { value: code.TASK_CREATE_ACTION_PARENT, label: `${event}.taskCreateActionLabel` },
      { value: code.TASK_ACTION_STATUS, label: `${event}.taskActionStatusLabel` },
      { value: code.TASK_DELETED, label: `${event}.taskDeletedLabel` },
    ],
  },
];

const criterionOf = (saved: NotificationFilter | undefined, field: Field) =>
  saved?.filter.and.find((criterion) => criterion.field === BUZZ_FILTERS_FIELDS[field].field);

export const getSelectedOptions = (saved: NotificationFilter | undefined): SelectedOptions => {
  const valuesOf = (field: Field) => [criterionOf(saved, field)?.value ?? []].flat() as OptionValue[];
  return { seen: valuesOf('seen'), buzzTypeCode: valuesOf('buzzTypeCode') };
};

const toCriteria = (selected: SelectedOptions, base?: NotificationFilter) => ({
  and: filterSections
    .filter(({ field }) => selected[field].length > 0)
    .map(({ field }) => ({
      ...(criterionOf(base, field) ?? { ...BUZZ_FILTERS_FIELDS[field], mode: BUZZ_FILTERS_MODES.in.or }),
      value: selected[field],
    })),
});

const toChange = (saved: NotificationFilter, selected: SelectedOptions) => ({
  filterId: saved.id,
  filter: toCriteria(selected, saved),
});

/** The service only filters by what it has saved. Without a name that is the one default filter, whatever was edited. */
export const getSaving = (
  filters: readonly NotificationFilter[],
  selected: SelectedOptions,
  { name, edited }: { name?: string; edited?: NotificationFilter },
) => {
  if (name === undefined) {
    const last = filters.findLast(({ isDefault }) => isDefault);
    return last ? toChange(last, selected) : { isDefault: true, filter: toCriteria(selected) };
  }
  if (edited && !edited.isDefault) return { ...toChange(edited, selected), name };
  const namesake = filters.find(
    (saved) => !saved.isDefault && saved.name?.toLowerCase() === name.toLowerCase(),
  );
  return namesake ? toChange(namesake, selected) : { name, filter: toCriteria(selected) };
};
