import type { UserBadge } from '@/data/store/accounts/extendedMember';

export const isExpert = ({ badgeId }: UserBadge) => badgeId === 'expert';
const isUnlocked = ({ unlockedLevel }: UserBadge) => unlockedLevel > 0;

/** What the catalogue says of the level that is reached. */
export const levelEntryOf = ({ badge, unlockedLevel }: UserBadge) =>
  badge?.levels.find(({ level }) => level === unlockedLevel);

export function summariseBadges(badgeList: readonly UserBadge[], displayAll: boolean) {
  const ordinary = badgeList.filter((entry) => !isExpert(entry));
  const unlocked = ordinary.filter(isUnlocked);
  const hasUnlocked = badgeList.some(isUnlocked);
  return {
    count: unlocked.length,
    globalLevel: unlocked.reduce((sum, { unlockedLevel }) => sum + unlockedLevel, 0),
    shown: displayAll || !hasUnlocked ? ordinary : unlocked,
    canSwitch: hasUnlocked && !badgeList.every(isUnlocked),
  };
}
