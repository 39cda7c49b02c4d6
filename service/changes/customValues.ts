import type * as Server from '@/data/model/server';
import { malformed } from '../http/refusals';
import type { State } from '../state';

const fieldOf = (
  state: State,
  id: Server.Id,
): { fieldType: Server.SpecialField['fieldType']; isVisible: boolean } => {
  const fields = [...state.organisations.values()].flatMap((organisation) => organisation.customFields);
  const isOfAccount = () =>
    [...state.accounts.values()].some((account) => account.customFields.some((field) => field.id === id));
  const field = fields.find((candidate) => candidate.id === id);
  if (!field && !isOfAccount()) throw malformed('customField is unknown');
  return field ?? { fieldType: 'text', isVisible: true };
};

const fits: Record<Server.SpecialField['fieldType'], (value: unknown) => boolean> = {
  text: (value) => typeof value === 'string',
  numeric: (value) => Number.isFinite(value),
  boolean: (value) => typeof value === 'boolean',
  choices: (value) => typeof value === 'string',
  multi: (value) => typeof value === 'string',
  date: (value) => typeof value === 'string' && !Number.isNaN(Date.parse(value)),
};

/** The values with one field's value replaced, or taken away by a single null. Requests always send a list. */
export const withCustomValue = (
  state: State,
  values: Server.CustomValue[],
  customField: Server.Id,
  given: unknown[],
): Server.CustomValue[] => {
  const { fieldType, isVisible } = fieldOf(state, customField);
  const others = values.filter((value) => value.customField !== customField);
  const [first = null] = given;
  if (first === null) return others;
  if (!given.every(fits[fieldType]))
    throw malformed(`customValues does not fit a field of type ${fieldType}`);
  const content = (fieldType === 'multi' ? given : first) as Server.CustomValue['content'];
  const text = fieldType === 'choices' || fieldType === 'date' ? String(first) : null;
  return [...others, { customField, isVisible, content, text }];
};
