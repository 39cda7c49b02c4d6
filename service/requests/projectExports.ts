import type * as Server from '@/data/model/server';
import { later } from '../changes/later';
import { needed, read, text } from '../http/body';
import { forbidden, found, notFound } from '../http/refusals';
import { type Signed, signed } from '../http/requests';
import { readProject } from '../rights';
import type { UserConnector } from '../state';
import { connectorOf } from './connectors';

const SECONDS = 10;

/** The user's link to an outside calendar. */
const authorised = ({ user }: Signed, id: Server.Id): UserConnector => {
  const connector = user.connectors[connectorOf(user, id).name];
  if (!connector) throw forbidden();
  return connector;
};

export const projectExportRequests = [
  signed('POST projects/:project/connectors/', (ask) => {
    const { id } = readProject(ask, ask.path.project);
    const { provider, resource } = read(ask.body, { provider: text, resource: text });
    if (resource !== undefined) throw notFound();
    const connector = authorised(ask, needed(provider, 'provider'));
    const entry: UserConnector['projects'][number] = { projectId: id, syncStatus: 'started' };
    connector.projects = [...connector.projects.filter(({ projectId }) => projectId !== id), entry];
    later(ask.state, SECONDS, () => {
      if (entry.syncStatus === 'started') entry.syncStatus = 'finished';
    });
    return undefined;
  }),

  signed('DELETE projects/:project/connectors/:provider/', (ask) => {
    const { id } = readProject(ask, ask.path.project);
    const connector = authorised(ask, ask.path.provider);
    const entry = found(connector.projects.find(({ projectId }) => projectId === id));
    entry.syncStatus = 'unsyncing';
    later(ask.state, SECONDS, () => {
      connector.projects = connector.projects.filter((other) => other !== entry);
    });
    return undefined;
  }),
];
