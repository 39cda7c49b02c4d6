import type { CustomFieldChange } from '@/data/api/body';
import type { Store } from '@/data/manager/storeTypes';
import type { Id } from '@/data/model/server';
import { type CustomValue, SPECIAL_FIELDS_TYPES } from '@/data/model/subscriptions';

export interface CustomValueChange {
  customField: Id;
  /** Null takes the value away. */
  customValues?: CustomValue['content'];
}

/** The service takes every value as a list. */
export const sentCustomValue = ({ customField, customValues }: CustomValueChange): CustomFieldChange => ({
  customField,
  ...(customValues !== undefined && { customValues: [customValues].flat() }),
});

/** A choice or a day stands in its entry a second time, and that is where the editors read it. */
function getText({ root, collections }: Store, customField: Id, content: CustomValue['content']) {
  const fieldType = collections
    .get('subscriptions')
    .getEntities(root.getEntity().subscriptionsIds)
    .flatMap(({ customFields }) => customFields)
    .find(({ id }) => id === customField)?.fieldType;
  const hasText = fieldType === SPECIAL_FIELDS_TYPES.CHOICES || fieldType === SPECIAL_FIELDS_TYPES.DATE;
  return hasText && typeof content === 'string' ? content : null;
}

export function withCustomValue(
  store: Store,
  values: readonly CustomValue[] = [],
  { customField, customValues }: CustomValueChange,
): CustomValue[] {
  if (customValues === null) return values.filter((value) => value.customField !== customField);
  const content = customValues ?? null;
  const changed = { content, text: getText(store, customField, content) };
  if (!values.some((value) => value.customField === customField)) {
    return [...values, { customField, isVisible: true, ...changed }];
  }
  return values.map((value) =>
    value.customField === customField && customValues !== undefined ? { ...value, ...changed } : value,
  );
}
