import { provided } from '@/data/manager/provided';

/** Applies a language everywhere. Saving it as the user's choice is up to the caller. */
export type UpdateLanguage = (language: string) => void;

export const [LanguageContext, useUpdateLanguage] = provided<UpdateLanguage>('LanguageContext');
