import { useEffect } from 'react';
import { useDataManager } from '@/data/manager/DataProvider';
import { getUser } from '@/data/store/accounts/user.records';
import { useBadgePopup } from '@/shell/badgePopup';
import { useGlobalMessage } from '@/shell/globalMessage';
import { logError } from '@/shell/logError';
import { useNavigate } from '@/shell/navigation';
import { useSelectors } from '@/shell/requests';
import { signInFlows } from '@/shell/signInFlows';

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

  // Android would sign the next user in with this one's Google account, unasked. Leaving withdraws all that was granted
  // there, so it is not done to somebody who has only lost the session.
  const { loggedOut, sessionEnded } = useSelectors([getUser()]).user;
  const hasLeft = loggedOut && !sessionEnded;
  useEffect(() => {
    if (hasLeft) signInFlows.google?.leave().catch(logError);
  }, [hasLeft]);
};
