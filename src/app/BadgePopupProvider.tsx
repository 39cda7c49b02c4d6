import { type ReactNode, useMemo, useState } from 'react';
import type { WonBadge } from '@/data/model/server';
import { type BadgePopup, BadgePopupContext } from '@/shell/badgePopup';
import { BadgePopupModal } from './BadgePopupModal';

/** Congratulates the user on new badges, one after the other. */
export const BadgePopupProvider = ({ children }: { children: ReactNode }) => {
  const [[badge, ...others], setBadges] = useState<readonly WonBadge[]>([]);
  const badgePopup = useMemo<BadgePopup>(
    () => ({
      display: ({ badgeIds }) => badgeIds.length > 0 && setBadges(badgeIds),
      close: () => setBadges([]),
    }),
    [],
  );
  return (
    <BadgePopupContext value={badgePopup}>
      {children}
      {badge && <BadgePopupModal badge={badge} onModalClose={() => setBadges(others)} />}
    </BadgePopupContext>
  );
};
