import { useEffect } from 'react';
import { useDataManager } from '@/data/manager/DataProvider';
import { useBadgePopup } from '@/shell/badgePopup';
import { useGlobalMessage } from '@/shell/globalMessage';
import { useNavigate } from '@/shell/navigation';

/** Takes away what a user who has gone has left outside the store. */
export const useCleanSlate = () => {
  const manager = useDataManager();
  const badgePopup = useBadgePopup();
  const globalMessage = useGlobalMessage();
  const navigate = useNavigate();

  useEffect(
    () =>
      manager.listenReset(() => {
        badgePopup.close();
        globalMessage.close();
        navigate.forgetOthers();
      }),
    [manager, badgePopup, globalMessage, navigate],
  );
};
