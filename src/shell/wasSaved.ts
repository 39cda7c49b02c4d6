import { logError } from './logError';

/** What a form's owner gives back for what was typed: the outcome of `run` or `modify`, or nothing. */
// biome-ignore lint/suspicious/noConfusingVoidType: an owner that saves nothing returns nothing
export type Saving = Promise<unknown> | undefined | void;

/** Whether a form may forget what was typed. If not, the user has been told. */
export const wasSaved = async (saving: Saving) => {
  try {
    return (await saving) !== false;
  } catch (error) {
    logError(error);
    return false;
  }
};
