import { useEffect } from 'react';
import { useDataManager } from '@/data/manager/DataProvider';
import { setAppIconBadge } from '@/platform/appIconBadge';
import { useBadgePopup } from '@/shell/badgePopup';
import { useGlobalMessage } from '@/shell/globalMessage';
import { useNavigate } from '@/shell/navigation';

/** Takes away what a user who has gone has left outside the store. */
export const useCleanSlate = () => {
  const manager = useDataManager();
  const badgePopup = useBadgePopup();
  const globalMessage = useGlobalMessage();
  const navigate = useNavigate();

  useEffect(() => {
    // A session can also end while the app is closed.
    if (!manager.getStore().root.getEntity().id) setAppIconBadge(0);
    return manager.listenReset(() => {
      badgePopup.close();
      globalMessage.close();
      navigate.forgetOthers();
      setAppIconBadge(0);
    });
  }, [manager, badgePopup, globalMessage, navigate]);
};
