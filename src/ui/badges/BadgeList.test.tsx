// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import type { UserBadge } from '@/data/store/accounts/extendedMember';
import { byRole, namesByRole, press } from '@/testing/draw';
import { drawInApp, settle } from '@/testing/drawInApp';
import { signedIn, world } from '@/testing/signedIn';
import { BadgeList } from './BadgeList';

const aBadge = (badgeId: string, unlockedLevel: number, levelCount = 3): UserBadge => ({
  badgeId,
  unlockedLevel,
  progress: 0,
  description: `About ${badgeId}.`,
  nextLevelDescription: 'More.',
  badge: {
    ...{ badgeId, title: badgeId, description: '', defaultIcon: '' },
    levels: Array.from({ length: levelCount }, (_, id) => ({
      id,
      level: id + 1,
      icon: '',
      title: badgeId,
      progress: 1,
    })),
  },
});
const [planner, founder, locked, expert] = [
  aBadge('Planner', 2),
  aBadge('Founder', 1, 2),
  aBadge('Helper', 0),
  aBadge('expert', 3),
];

const drawList = async (badgeList: UserBadge[], isMemberBadge: boolean) => {
  const { app } = await signedIn(world());
  await drawInApp(app, <BadgeList badgeList={badgeList} isMemberBadge={isMemberBadge} />);
  await settle();
};
const shown = () => document.body.textContent;

it.each<[string, UserBadge[], string]>([
  ['none', [], '0 BadgesLevel 0'],
  ['none unlocked', [locked], '0 BadgesLevel 0About Helper.'],
  ['all unlocked', [planner, founder], '2 BadgesLevel 3Planner - Lvl. 2About Planner.FounderAbout Founder.'],
  ['only the expert unlocked', [locked, expert], 'EXPERT 3About expert.Display all badges'],
  ['one that the catalogue lacks', [{ ...planner, badge: undefined }], '1 BadgeLevel 2'],
])("shows a member's badges: %s", async (_, badgeList, text) => {
  await drawList(badgeList, true);
  expect(shown()).toBe(text);
});

it("shows a member's locked badges on request", async () => {
  await drawList([planner, locked], true);
  expect(shown()).not.toContain('Helper');
  await press(byRole('button', 'Display all badges'));
  expect(shown()).toContain('About Helper.Display my badges');
});

it('shows the user all badges, each with what comes next', async () => {
  await drawList([planner, locked, expert], false);
  expect(shown()).toMatch(
    /^EXPERT 3.* Expert 4 : More\..* Lvl\. 3 : More\.About Helper\..* Lvl\. 1 : More\.$/,
  );
  expect(namesByRole('button')).toEqual([]);
});
