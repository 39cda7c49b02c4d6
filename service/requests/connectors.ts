import { randomBytes } from 'node:crypto';
import { CONNECTOR_TYPES } from '@/data/model/connectors';
import type * as Server from '@/data/model/server';
import { catalogue, connectorAnswers } from '../answers/connectors';
import { importBoards } from '../changes/boards';
import { list, needed, orNull, read, text } from '../http/body';
import { escapeHtml, providerPage } from '../http/html';
import { forbidden, found, wrong } from '../http/refusals';
import { open, type Signed, signed } from '../http/requests';
import { texts } from '../http/texts';
import { clientLink } from '../mails';
import { aConnector } from '../make';
import type { User } from '../state';

export const connectorOf = (user: User, id: Server.Id) =>
  found(connectorAnswers(user).find((connector) => connector.id === id));

const asked = ({ user, path }: Signed<'connector'>) => connectorOf(user, path.connector);

/** The boards that somebody has who lets the service in for the first time. */
const boards = ['Office garden', 'Summer party', 'Book club', 'New bicycle shed'];

export const connectorRequests = [
  signed('GET me/connectors/', ({ user }) => ({ result: connectorAnswers(user) })),

  signed('GET me/connectors/:connector/', (ask) => ({ result: asked(ask) })),

  signed('POST me/connectors/', ({ user, body, origin, isFromBrowser }) => {
    const { provider } = read(body, { provider: text });
    const { name } = connectorOf(user, needed(provider, 'provider'));
    return {
      result: { authorizationUrl: `${origin}/consent/${name}/${isFromBrowser ? '?platform=web' : ''}` },
    };
  }),

  signed('PATCH me/connectors/:connector/', (ask) => {
    const { state, user, body } = ask;
    const { name } = asked(ask);
    const code = needed(read(body, { code: text }).code, 'code');
    if (state.consents.get(code) !== name) throw wrong(texts.usedKey);
    state.consents.delete(code);
    user.connectors[name] = aConnector({
      externalResources:
        name === 'trello'
          ? boards.map((board, index) => ({
              id: `board-${index + 1}-of-${user.id}`,
              name: board,
              createdAt: null,
              syncStatus: null,
              externalCalendarId: null,
            }))
          : [],
    });
    return { result: asked(ask) };
  }),

  signed('DELETE me/connectors/:connector/', (ask) => {
    delete ask.user.connectors[asked(ask).name];
    return undefined;
  }),

  signed('POST me/connectors/:connector/import/', (ask) => {
    const { isAuthenticated, externalResources } = asked(ask);
    if (!isAuthenticated) throw forbidden();
    const { resourceIds } = read(ask.body, { resourceIds: orNull(list(text)) });
    const chosen = resourceIds
      ? resourceIds.map((id) => found(externalResources.find((board) => board.id === id)))
      : externalResources;
    importBoards(ask.state, ask.user, chosen, ask.language);
    return undefined;
  }),

  open('GET consent/:connector/', ({ state, path, query, origin }) => {
    const { name, type } = found(catalogue.find((connector) => connector.name === path.connector));
    const code = randomBytes(12).toString('base64url');
    state.consents.set(code, name);
    const link = clientLink({ origin, isFromBrowser: query.platform === 'web' }, `${name}/?code=${code}`);
    const wish =
      type === CONNECTOR_TYPES.CONNECTOR_FOR_IMPORT ? 'read your boards' : 'write to your calendar';
    return providerPage(
      name,
      `<p>corvanta would like to ${wish}.</p><p><a role="button" href="${escapeHtml(link)}">Allow</a></p>`,
    );
  }),
];
