/*
 * Defines the custom fields of Emma's organisation and then writes values for them into the
 * records of her members. The fields come first because each value refers to its field, and often
 * to one of its choices, by the id given there. The members must already be in Emma's account when
 * this runs; later ones get no values. The answers are drawn from the dice that the caller passes
 * in, so an extra draw here also shifts what later users of the same dice get.
 */
import type * as Server from '@/data/model/server';
import { ownRecordOf } from '../../answers/people';
import { newId, type State } from '../../state';
import { daysOf } from '../days';
import type { Dice } from '../dice';
import type { Users } from '../users';

type Use = 'isMember' | 'isProject' | 'isTask' | 'isTimelog';

/** The fields of the studio's organisation, one of each type, filled in for half of Emma's members. */
export const addCustomFields = (state: State, dice: Dice, { emma }: Users) => {
  const { inDays } = daysOf(state);
  const { customFields } = state.organisations.get(emma.organisations[0]!)!;
  const add = (
    label: string,
    fieldType: Server.SpecialField['fieldType'],
    choices: string[] = [],
    use: Use = 'isMember',
  ) => {
    // The computed `[use]` key has to stay below the four false flags. Above them it would be
    // overwritten, and the field would belong to nothing.
    const field: Required<Server.SpecialField> = {
      id: newId(state, 'field'),
      label,
      fieldType,
      choices: choices.map((text) => ({ id: newId(state, 'choice'), text })),
      ...{ isMember: false, isProject: false, isTask: false, isTimelog: false, isVisible: true },
      [use]: true,
    };
    customFields.push(field);
    return field;
  };
  const number = add('Employee number', 'numeric');
  const notes = add('Notes', 'text');
  const pass = add('Site pass', 'choices', ['Green', 'Yellow', 'None']);
  const drives = add('Drives a van', 'boolean');
  const languages = add('Languages', 'multi', ['English', 'French', 'German', 'Portuguese']);
  const firstDay = add('First day', 'date');
  add('Contract number', 'text', [], 'isProject');
  add('Drawing number', 'text', [], 'isTask');
  // `add` returns the same object it has pushed, so hiding the field afterwards still takes effect
  // in the organisation.
  add('Fax', 'text').isVisible = false;

  const value = (
    field: Required<Server.SpecialField>,
    content: Server.CustomValue['content'],
  ): Server.CustomValue => {
    // These two types repeat their content as text. For a choice that is the id of the choice, not
    // its label; the other types leave `text` null.
    const isDoubled = field.fieldType === 'choices' || field.fieldType === 'date';
    return { customField: field.id, isVisible: true, content, text: isDoubled ? String(content) : null };
  };
  for (const [index, id] of state.accounts.get(emma.account)!.members.entries()) {
    // Skips the odd positions, so the employee numbers run 100, 102, 104 and so on.
    if (index % 2 === 1) continue;
    ownRecordOf(state, state.members.get(id)!).subscriptionCustomValues = [
      value(number, 100 + index),
      value(notes, dice.pick(['First-aider', 'Has a key to the workshop', 'Vegetarian'])),
      value(pass, dice.pick(pass.choices).id),
      value(drives, dice.isLucky(0.4)),
      value(
        languages,
        dice.some(languages.choices, dice.between(1, 3)).map((choice) => choice.id),
      ),
      value(firstDay, inDays(-dice.between(100, 2500))),
    ];
  }
};
