import type { SpecialField } from '@/data/model/server';
import { addOrganisation, emma } from '@/testing/signedIn';
import { getAccountMembers } from '../../accounts/accountMembers';
import { getTags } from '../../accounts/currentAccount.records';
import {
  createAccountMember,
  modifyAccountMember,
  modifyMemberCustomValue,
  modifyMemberSubscriptionCustomValue,
  removeAccountMember,
} from '../../accounts/members.records';
import {
  addTagOnMember,
  createTag,
  deleteTag,
  modifyTag,
  removeTagOnMember,
} from '../../accounts/tags.records';
import { fetchUser } from '../../accounts/user.records';
import type { Domain } from '../histories.fixtures';
import { getProjects } from '../picture.fixtures';
import type { User } from '../user.fixtures';

const FIELDS = ['desk', 'badge'];
const HIRED = 'hired';

const chooseMember = ({ store, choose }: User) => choose(getAccountMembers(store));
const chooseOther = ({ store, choose }: User) =>
  choose(getAccountMembers(store).filter(({ id }) => id !== emma.member));
const chooseTagId = ({ app, choose }: User) => choose(app.select(getTags()).tags).id;

/** The service has its own order for these, and screens sort them. */
const byId = <Entity extends { id: string }>(entities: readonly Entity[] = []) =>
  entities.toSorted((one, other) => one.id.localeCompare(other.id));

export const team: Domain = {
  furnish: async (app, { anna, service }) => {
    const fields = FIELDS.map((id) => ({ id, label: id, isMember: true }));
    service.state.accounts.get(emma.account)!.customFields = fields;
    const organisation = addOrganisation(service.state);
    organisation.customFields.push({
      id: HIRED,
      fieldType: 'date',
      isMember: true,
      isVisible: true,
    } as Required<SpecialField>);
    service.state.users.get(emma.id)!.organisations.push(organisation.id);
    await app.fetch(fetchUser());
    await app.modify(addTagOnMember, { memberId: anna.id, tagName: 'Painters' });
    await app.modify(createTag, { tagName: 'Movers' });
    await app.modify(createAccountMember, { memberName: 'Ben Roth' });
  },
  picture: (store) => ({
    tags: byId(getTags.select({ store, param: undefined }).tags),
    members: byId(getAccountMembers(store)).map(
      ({ id, name, job, pricing, tags, customValues = [], subscriptionCustomValues }) => ({
        ...{ id, name, job, pricing, subscriptionCustomValues },
        tags: byId(tags),
        values: FIELDS.map((field) => customValues.find(({ customField }) => customField === field)?.content),
      }),
    ),
    removedButInProjects: getProjects(store)
      .flatMap(({ members = [] }) => members)
      .filter(({ memberId }) => !getAccountMembers(store).some(({ id }) => id === memberId)),
  }),
  changes: {
    addMember: ({ modify, name }) => modify(createAccountMember, { memberName: name() }),
    editMember: (user) =>
      user.modify(modifyAccountMember, {
        member: chooseOther(user),
        [user.choose(['name', 'job'])]: user.name(),
      }),
    priceMember: (user) =>
      user.modify(modifyAccountMember, {
        member: chooseMember(user),
        pricing: { [user.choose(['cost', 'revenue'])]: user.choose(['12.5', 40, null]) },
      }),
    describeMember: (user) =>
      user.modify(modifyMemberCustomValue, {
        member: chooseMember(user),
        customField: user.choose(FIELDS),
        customValues: user.choose([user.name(), null]),
      }),
    describeForOrganisation: (user) =>
      user.modify(modifyMemberSubscriptionCustomValue, {
        member: chooseMember(user),
        customField: HIRED,
        customValues: user.choose(['2020-05-04', '2023-01-09', null]),
      }),
    removeMember: (user) => user.modify(removeAccountMember, { memberId: chooseOther(user).id }),
    createTag: ({ modify, name }) => modify(createTag, { tagName: name() }),
    renameTag: (user) => user.modify(modifyTag, { tagId: chooseTagId(user), tagName: user.name() }),
    deleteTag: (user) => user.modify(deleteTag, { tagId: chooseTagId(user) }),
    tag: (user) => user.modify(addTagOnMember, { memberId: chooseMember(user).id, tagId: chooseTagId(user) }),
    tagAnew: (user) => user.modify(addTagOnMember, { memberId: chooseMember(user).id, tagName: user.name() }),
    untag: ({ store, modify, choose }) => {
      const { id: memberId, tags } = choose(getAccountMembers(store).filter(({ tags }) => tags?.length));
      return modify(removeTagOnMember, { memberId, tagId: choose(tags).id });
    },
  },
};
