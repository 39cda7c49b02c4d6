import type { ReactNode } from 'react';
import { getUser } from '@/data/store/accounts/user.records';
import { useSelectors } from '@/shell/requests';
import { routeTypeEnum } from '@/shell/routeRecord';
import { needUpdateRoute, type routeAt } from '@/shell/routes';
import { ConnectorStatusPollingProvider } from '../ConnectorStatusPollingProvider';
import { MandatoryMfaPage, SurveyPage } from '../routing/screens';
import { EmailVerificationGate } from '../session/EmailVerificationGate';
import { Workspace } from './Workspace';

interface Props {
  route: ReturnType<typeof routeAt>;
  children: ReactNode;
}

/** All that stands between a user who has signed in and the screens. None of it is part of the start. */
export const SignedIn = ({ route, children }: Props) => {
  const { showSurvey, missingMfa } = useSelectors([getUser()]).user;
  if (showSurvey || missingMfa) {
    // An outdated app could pass neither.
    if (route === needUpdateRoute) return children;
    return showSurvey ? <SurveyPage /> : <MandatoryMfaPage />;
  }
  return (
    <ConnectorStatusPollingProvider>
      <Workspace isNeeded={!!route && route.type !== routeTypeEnum.ALL}>
        <EmailVerificationGate route={route}>{children}</EmailVerificationGate>
      </Workspace>
    </ConnectorStatusPollingProvider>
  );
};
