import { type ReactNode, useEffect } from 'react';
import { t } from '@/i18n';
import { launchSplash } from '@/platform/launchSplash';
import { useNetInfo } from '@/shell/connectivity';
import { MessagePage } from '@/ui/pages/MessagePage';
import { SplashLoadingPage } from '@/ui/pages/SplashLoadingPage';
import { useUpdateCheck } from '../update/useUpdateCheck';
import { useKeptSession } from './useKeptSession';

const DisconnectedPage = () => {
  useEffect(launchSplash.hide, []);
  return <MessagePage heading={t('screen.disconnectedLabel')} />;
};

/** Holds the screens back until it is known whose they are. */
export const SessionGate = ({ children }: { children: ReactNode }) => {
  const { isConnected } = useNetInfo();
  const isKnown = useKeptSession();
  useUpdateCheck(isKnown);
  if (isKnown) return children;
  return isConnected ? <SplashLoadingPage /> : <DisconnectedPage />;
};
