import { useEffect, useEffectEvent } from 'react';
import type { Location } from 'react-router';
import { useDataManager } from '@/data/manager/DataProvider';
import { deleteUserAccount } from '@/data/store/accounts/user.records';
import { doubtSession, noteDeletion } from '@/shell/doubtSession';
import { useGlobalMessage } from '@/shell/globalMessage';
import type { LinkState } from '@/shell/linkState';
import { logError } from '@/shell/logError';
import { isCurrentPlace } from '@/shell/navigation';
import { takeRefusal, useModifiers } from '@/shell/requests';
import { useRouter } from '@/shell/router';
import { homeRoute } from '@/shell/routes';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';

/** Whoever comes back to the place of a link, or reloads it, has not asked a second time. */
const followedLinks = new WeakSet<LinkState>();

/** Deletes the account with the key of the link that has opened it. The routes lead on to the confirmation. */
export const DeleteAccountByKeyScreen = () => {
  const { navigate, location } = useRouter();
  const { modify } = useModifiers([deleteUserAccount]);
  const manager = useDataManager();
  const globalMessage = useGlobalMessage();

  const follow = useEffectEvent(async (place: Location<LinkState | null>) => {
    const leave = () =>
      isCurrentPlace(navigate, place) && navigate(homeRoute.getPathname(), { replace: true });
    const link = place.state;
    // By a later link, before this one was followed.
    const isCovered = navigate.entries.at(-1)?.key !== place.key;
    if (!link?.key || followedLinks.has(link) || isCovered) return leave();
    followedLinks.add(link);
    const isSameUser = manager.untilReset();
    const deletion = modify('deleteUserAccount', { key: link.key });
    noteDeletion(manager, deletion);
    try {
      await deletion;
    } catch (error) {
      if (takeRefusal(error, 'invalid')) globalMessage.display({ message: error.message, isFailure: true });
      else logError(error);
      await doubtSession(manager);
      // A link that has found the session ended waits for the next one.
      if (isSameUser()) leave();
      else followedLinks.delete(link);
    }
  });
  useEffect(() => void follow(location), [location]);

  return <SplashLoadingPage />;
};
