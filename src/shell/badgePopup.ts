import { provided } from '@/data/manager/provided';
import type { WonBadge } from '@/data/model/server';

/** Shows the badges one after another. It keeps its identity for the life of its provider. */
export interface BadgePopup {
  display(options: { badgeIds: readonly WonBadge[] }): void;
  close(): void;
}

export const [BadgePopupContext, useBadgePopup] = provided<BadgePopup>('BadgePopupContext');
