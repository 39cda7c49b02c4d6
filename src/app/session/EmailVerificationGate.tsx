import { type ReactNode, useEffect, useRef, useState } from 'react';
import { selector } from '@/data/manager/records';
import { getUserPrimaryEmailAddress } from '@/data/store/accounts/user';
import { fetchUser } from '@/data/store/accounts/user.records';
import { useApiData } from '@/shell/requests';
import { routeTypeEnum } from '@/shell/routeRecord';
import type { routeAt } from '@/shell/routes';
import { EmailVerificationPage } from '../routing/screens';

const getUnverifiedEmail = selector(({ store }) => {
  const address = getUserPrimaryEmailAddress(store.root.getEntity());
  return { unverifiedEmail: address?.verified === false ? address.email : undefined };
});

interface Props {
  route: ReturnType<typeof routeAt>;
  children: ReactNode;
}

/** Keeps a user whose address is not verified from the private screens. One that is open is never taken away. */
export const EmailVerificationGate = ({ route, children }: Props) => {
  const { data, run, isConnected } = useApiData({
    selectors: [getUnverifiedEmail()],
    modifiers: [fetchUser],
    isInBackground: true,
  });
  const isPrivate = route?.type === routeTypeEnum.AUTH;
  const [admittedTo, setAdmittedTo] = useState<Props['route']>();
  if (!data.unverifiedEmail && admittedTo !== route) setAdmittedTo(route);
  else if (admittedTo && admittedTo !== route) setAdmittedTo(undefined);

  // Each screen asks for the user anew, but for the first: the session has just brought it.
  const askedAt = useRef<Props['route']>(undefined);
  useEffect(() => {
    if (!isPrivate || askedAt.current === route) return;
    if (askedAt.current && isConnected) run('fetchUser');
    askedAt.current = route;
  }, [route, isPrivate, isConnected, run]);

  const email = isPrivate && admittedTo !== route && data.unverifiedEmail;
  return email ? <EmailVerificationPage email={email} /> : children;
};
