import { defineCollection } from './collection';
import type * as Server from './server';

export type Buzz = Server.Buzz;
export type SentBuzz = Server.SentBuzz;

export const buzzsDef = defineCollection<Buzz>()({ key: 'buzzs', idKey: 'id' });
export const sentBuzzsDef = defineCollection<SentBuzz>()({ key: 'sentBuzzs', idKey: 'id' });
