import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Connector } from '@/data/model/connectors';
import { validateConnectorSubscription } from '@/data/store/accounts/connectors.records';
import { exportProject } from '@/data/store/projects/exports.records';
import { useConnectorStatusPolling } from '@/shell/connectorPolling';
import { useLinkState } from '@/shell/linkState';
import { useLocalClient } from '@/shell/localClient';
import { logError } from '@/shell/logError';
import { isCurrentPlace } from '@/shell/navigation';
import type { ProviderName } from '@/shell/pendingAuthorisation';
import { useModifiers } from '@/shell/requests';
import { useRouter } from '@/shell/router';
import { projectRoute, userConnectorsRoute } from '@/shell/routes';
import { pendingExportKey } from '@/ui/connectors/authorisation';

/** Completes the authorisation that a provider returns from, as soon as the connectors are known. */
export const useAuthorisationReturn = (connectors: readonly Connector[] | undefined) => {
  const { code, providerName } = useLinkState();
  const { location, navigate } = useRouter();
  const localClient = useLocalClient();
  const { triggerPolling } = useConnectorStatusPolling();
  const { run, modify } = useModifiers([validateConnectorSubscription, exportProject]);
  const [authorised, setAuthorised] = useState<readonly ProviderName[]>([]);

  /** Gives the project that has waited for it and is exported now. */
  const complete = async () => {
    const connector = connectors?.find(({ name }) => name === providerName);
    if (!connector || !code || !providerName) return;
    const key = pendingExportKey(providerName);
    const projectId = await localClient.get(key);
    await modify('validateConnectorSubscription', { connectorId: connector.id, code });
    setAuthorised((others) => [...others, providerName]);
    if (!projectId) return;
    const isExported = await run('exportProject', { projectId, providerId: connector.id });
    if (isExported) triggerPolling(connector.id);
    await localClient.remove(key);
    return isExported ? projectId : undefined;
  };

  const land = useEffectEvent(async () => {
    const projectId = await complete().catch(logError);
    if (!isCurrentPlace(navigate, location)) return;
    // A code is good for one use: the way back from the project must not find it.
    navigate(userConnectorsRoute.getPathname(), { replace: true });
    if (projectId) navigate(projectRoute.getPathname({ projectId }));
  });

  const isReturning = !!code && !!providerName;
  const isDue = isReturning && !!connectors;
  const landedAt = useRef<string>(undefined);
  useEffect(() => {
    if (!isDue || landedAt.current === location.key) return;
    landedAt.current = location.key;
    land();
  }, [isDue, location.key]);

  return { isReturning, authorised };
};
