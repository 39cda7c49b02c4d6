import { aProject, aUser, emma, signIn } from '@/testing/signedIn';
import { fetchUnseenBuzzCount } from '../../accounts/buzzCount.records';
import * as filters from '../../accounts/buzzFilters.records';
import * as records from '../../accounts/buzzs.records';
import type { Domain } from '../histories.fixtures';
import type { User } from '../user.fixtures';

const tom = aUser({ firstName: 'Tom' });

const chooseBuzz = ({ app, choose }: User) => choose(app.select(records.getReceivedBuzzs()).receivedBuzzs);
const chooseTwo = (user: User) => ({
  notificationIds: [...new Set([chooseBuzz(user).id, chooseBuzz(user).id])],
});
const chooseFilter = ({ app, choose }: User) => ({
  filterId: choose(app.select(filters.selectNotificationFilters()).notificationFilters).id,
});

export const buzzs: Domain = {
  shared: [aProject({ owner: tom, members: [{ who: emma, level: 2 }] })],
  changes: {
    markBuzz: (user) => {
      const { id, seen } = chooseBuzz(user);
      return user.modify(records.updateSeenBuzz, { buzzId: id, seen: !seen });
    },
    seeBuzzs: (user) => user.modify(records.updateSeenBuzzs, chooseTwo(user)),
    deleteBuzz: (user) => user.modify(records.deleteBuzz, { notification: chooseBuzz(user) }),
    deleteBuzzs: (user) => user.modify(records.deleteBuzzs, chooseTwo(user)),
    createBuzzFilter: ({ modify, name }) =>
      modify(filters.createNotificationFilter, { name: name(), filter: { and: [] } }),
    renameBuzzFilter: (user) =>
      user.modify(filters.modifyNotificationFilter, { ...chooseFilter(user), name: user.name() }),
    deleteBuzzFilter: (user) => user.modify(filters.deleteNotificationFilter, chooseFilter(user)),
  },
  furnish: async (_, { service }) => {
    const toms = await signIn(service, tom);
    for (const description of 'ABCDEF')
      await toms.modify(records.createBuzz, { membersIds: [emma.member], description });
  },
  load: (app) => Promise.all([app.fetch(fetchUnseenBuzzCount()), app.fetch(records.paginateReceivedBuzzs())]),
  picture: (store) => {
    const { buzzCount, unseenBuzzCount } = store.root.getEntity();
    const { receivedBuzzs } = records.getReceivedBuzzs.select({ store, param: undefined });
    return {
      ...{ buzzCount, unseenBuzzCount },
      ...filters.selectNotificationFilters.select({ store, param: undefined }),
      buzzs: receivedBuzzs.map(({ id, seen }) => ({ id, seen })),
    };
  },
};
