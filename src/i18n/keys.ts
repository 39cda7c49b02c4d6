import type english from './en.json';

type English = typeof english;

interface Plural {
  zero?: string;
  one: string;
  other: string;
}

type Paths<Table, Leaf> = {
  [Name in keyof Table & string]: Table[Name] extends Leaf
    ? Name
    : Table[Name] extends string | Plural | readonly unknown[]
      ? never
      : `${Name}.${Paths<Table[Name], Leaf>}`;
}[keyof Table & string];

export type TextKey = Paths<English, string>;
/** Texts that differ with a `count`. */
export type PluralKey = Paths<English, Plural>;
export type DateFormatKey = `date.formats.${keyof English['date']['formats']}`;

/** Texts that no view reads any more and that were never translated. */
type EnglishOnly =
  | 'screen.backEndUnavaibleLabel'
  | `agenda.quickAddTaskModal.${'achievedSectionLabel' | 'cannotSwitchUnit' | 'hourUnit' | 'switchUnitLabel'}`
  | `buzzDetailScreen.${'acceptedMembershipMessage' | 'archivedProjectMessage'}`
  | `userScreen.profile.${'buzzAndMailLabel' | 'buzzOnlyLabel'}`;

/** What a full translation of the English table holds. */
export type Translation<Table = English, Path extends string = ''> = {
  [Name in keyof Table & string as `${Path}${Name}` extends EnglishOnly ? never : Name]: Table[Name] extends
    | string
    | readonly unknown[]
    ? Table[Name]
    : Translation<Table[Name], `${Path}${Name}.`>;
};
