import { logout } from '@/data/store/accounts/session.records';
import { logError } from './logError';
import { useModifiers } from './requests';
import { signInFlows } from './signInFlows';

/** Signs out of the service, and then of Google. */
export const useLogout = () => {
  const { run } = useModifiers([logout]);
  return async () => {
    if (await run('logout')) signInFlows.google?.leave().catch(logError);
  };
};
