import { useEffect } from 'react';
import { getUser } from '@/data/store/accounts/user.records';
import { setAppIconBadge } from '@/platform/appIconBadge';
import { useSelectors } from '@/shell/requests';

/** Keeps the number of unseen buzzes on the app's icon, whatever screen is open. While it isn't known, the last one stays. */
export const AppIconBadge = () => {
  const { user } = useSelectors([getUser()]);
  const count = user.id ? user.unseenBuzzCount : 0;
  useEffect(() => {
    if (count !== undefined) setAppIconBadge(count);
  }, [count]);
  return null;
};
