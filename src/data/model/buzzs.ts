/*
 * Declares two collections, of which only `buzzs` fills in lists that an answer left out.
 */
import { defineCollection, type Filled } from './collection';
import type * as Server from './server';

/**
 * `setterOf` puts these very arrays into each entity that lacks them, so they must not be changed
 * in place.
 */
const blank = { attachments: [], events: [], buzzChildren: [] };

export type Buzz = Filled<Server.Buzz, keyof typeof blank>;
type SentBuzz = Server.SentBuzz;

export const buzzsDef = defineCollection<Buzz>()({ key: 'buzzs', idKey: 'id', blank });
export const sentBuzzsDef = defineCollection<SentBuzz>()({ key: 'sentBuzzs', idKey: 'id' });
