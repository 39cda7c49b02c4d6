import { type ReactNode, useCallback, useEffect, useState } from 'react';
import { provided } from '@/data/manager/provided';
import { onForeground } from '@/platform/foreground';
import { launchSplash } from '@/platform/launchSplash';
import { getEnvVariable } from '@/shell/settings';
import { UnavailablePage } from './UnavailablePage';

const TIME_LIMIT = 5000;

/** Only a clear "ko" closes the app: the file may be missing, or the phone offline. */
export const fetchIsAvailable = async () => {
  try {
    const address = `${getEnvVariable('FRONTEND_URL')}/available.html`;
    const { status, headers } = await fetch(address, { signal: AbortSignal.timeout(TIME_LIMIT) });
    return status !== 200 || headers.get('x-amz-meta-availabilitystatus') !== 'ko';
  } catch {
    return true;
  }
};

const [CheckAvailabilityContext, useCheckAvailability] = provided<() => void>('CheckAvailabilityContext');

export { useCheckAvailability };

interface Props {
  /** Of a check that is under way already. */
  firstAnswer?: Promise<boolean>;
  children: ReactNode;
}

/** Shows a notice in place of the app while the service is switched off. */
export const UnavailableProvider = ({ firstAnswer, children }: Props) => {
  const [isAvailable, setIsAvailable] = useState<boolean>();
  const checkAvailability = useCallback(() => {
    fetchIsAvailable().then(setIsAvailable);
  }, []);

  useEffect(() => {
    (firstAnswer ?? fetchIsAvailable()).then(setIsAvailable);
    return onForeground(checkAvailability);
  }, [firstAnswer, checkAvailability]);
  useEffect(() => {
    if (isAvailable === false) launchSplash.hide();
  }, [isAvailable]);

  if (isAvailable === undefined) return null;
  if (!isAvailable) return <UnavailablePage />;
  return <CheckAvailabilityContext value={checkAvailability}>{children}</CheckAvailabilityContext>;
};
