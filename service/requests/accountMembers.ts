import { memberAnswer, nameOf } from '../answers/people';
import {
  checkMemberEmail,
  createMember,
  findMember,
  memberName,
  removeMember,
} from '../changes/accountMembers';
import { withCustomValue } from '../changes/customValues';
import { takeOut } from '../changes/items';
import { decimal, name, needed, orNull, read, text, values } from '../http/body';
import { found, malformed, wrong } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { addTag, ownAccount } from './accounts';

const alphabet = new Intl.Collator();
const amount = orNull(decimal);
export const pricing = { cost: amount, revenue: amount, fixedCost: amount, fixedRevenue: amount };
const plain = {
  name: memberName,
  description: text,
  avatarUrl: orNull(text),
  phoneNumber: text,
  company: text,
  job: text,
  homeTown: text,
  industry: text,
};

/** A member of the user's own account. */
const ownMember = (ask: Signed<'account' | 'member'>) => {
  const account = ownAccount(ask, ask.path.account);
  return { account, member: found(findMember(ask.state, account, ask.path.member)) };
};

export const accountMemberRequests = [
  signed('GET accounts/:account/members/', (ask) => {
    const { state } = ask;
    const members = ownAccount(ask, ask.path.account).members.map((id) => state.members.get(id)!);
    members.sort((one, other) => alphabet.compare(nameOf(state, one), nameOf(state, other)));
    return { result: members.map((member) => memberAnswer(ask, member)) };
  }),

  signed('POST accounts/:account/members/', (ask) => {
    const { state, user, body } = ask;
    const account = ownAccount(ask, ask.path.account);
    const { tag, email, ...fields } = read(body, {
      name: memberName,
      email: text,
      description: text,
      tag: text,
    });
    const given = { ...fields, name: needed(fields.name, 'name') };
    if (email) checkMemberEmail(state, account, email);
    const tags = tag === undefined ? [] : [found(account.tags.find(({ id }) => id === tag)).id];
    const member = createMember(state, user, { ...given, tags, email: email || null });
    return { result: memberAnswer(ask, member) };
  }),

  signed('PATCH accounts/:account/members/:member/', (ask) => {
    const { state, body } = ask;
    const { account, member } = ownMember(ask);
    const fields = read(body, plain);
    const amounts = read(body, pricing);
    const { email } = read(body, { email: orNull(text) });
    if (email) checkMemberEmail(state, account, email, member);
    const { customField, customValues } = read(body, { customField: text, customValues: values });
    if ((customField === undefined) !== (customValues === undefined))
      throw malformed('a custom value is incomplete');
    const isOfAccount = account.customFields.some((field) => field.id === customField);
    const kept = isOfAccount ? 'customValues' : 'subscriptionCustomValues';
    const changed =
      customField && customValues && withCustomValue(state, member[kept], customField, customValues);

    Object.assign(member, fields);
    member.pricing = { ...member.pricing, ...amounts };
    if (email !== undefined) member.email = email || null;
    if (changed) member[kept] = changed;
    return { result: memberAnswer(ask, member) };
  }),

  signed('DELETE accounts/:account/members/:member/', (ask) => {
    const { member } = ownMember(ask);
    if (member.id === ask.user.member) throw wrong(texts.oneself);
    removeMember(ask.state, member);
    return undefined;
  }),

  signed('POST accounts/:account/members/:member/tags/', (ask) => {
    const { account, member } = ownMember(ask);
    const fields = read(ask.body, { tag: text, name: name() });
    const tag =
      fields.tag === undefined
        ? addTag(ask.state, account, needed(fields.name, 'name'))
        : found(account.tags.find(({ id }) => id === fields.tag));
    if (!member.tags.includes(tag.id)) member.tags.push(tag.id);
    return { result: memberAnswer(ask, member) };
  }),

  signed('DELETE accounts/:account/members/:member/tags/:tag/', (ask) => {
    const { member } = ownMember(ask);
    takeOut(member.tags, ask.path.tag);
    return { result: memberAnswer(ask, member) };
  }),
];
