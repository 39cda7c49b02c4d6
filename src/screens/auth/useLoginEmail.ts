import { useEffect, useState } from 'react';
import { storageKeys } from '@/data/manager/LocalClient';
import { useLocalClient } from '@/shell/localClient';
import { logError } from '@/shell/logError';
import { useTarget } from './useTarget';

/** The address to sign in with: what the user types, before that the one used last here or the one of a link. */
export const useLoginEmail = () => {
  const localClient = useLocalClient();
  const target = useTarget();
  const [typed, setTyped] = useState<string | null>(null);
  const [last, setLast] = useState<string | null>(null);

  useEffect(() => {
    localClient.get(storageKeys.LAST_LOGIN_EMAIL).then(setLast).catch(logError);
  }, [localClient]);

  const email: string = typed ?? (last || target?.state?.deeplinkArgs?.email || '');
  return {
    email,
    handleEmailChange: (text: string) => setTyped(text.toLowerCase()),
    setLastEmail: () => void localClient.set(storageKeys.LAST_LOGIN_EMAIL, email).catch(logError),
  };
};
