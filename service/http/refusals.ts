import type * as Server from '@/data/model/server';
import { type Language, type Text, texts } from './texts';

type Status = 400 | 401 | 403 | 404 | 413 | 418 | 426 | 500;

/** Thrown by a request that is not carried out. Nothing has been written by then. */
export class Refusal extends Error {
  readonly status: Status;
  readonly text: Text;
  readonly forUser: boolean;

  constructor(status: Status, text: Text, forUser = false) {
    super(text.en);
    this.status = status;
    this.text = text;
    this.forUser = forUser;
  }

  answer(language: Language): Server.Failure {
    return { message: this.text[language], displayUserMessage: this.forUser };
  }
}

/** A second factor that is missing or wrong; the client knows the code. */
export const refusedCode = (code: `OTP_TOKEN_${string}`) => new Refusal(401, { en: code, fr: code });

/** The input breaks a rule that the user can mend. */
export const wrong = (text: Text) => new Refusal(400, text, true);

/** The client sent something that no user could have caused. */
export const malformed = (what: string) =>
  new Refusal(400, { en: `${texts.malformed.en}: ${what}.`, fr: `${texts.malformed.fr} : ${what}.` });

export const forbidden = (text: Text = texts.forbidden) => new Refusal(403, text);
export const notFound = () => new Refusal(404, texts.notFound);

/** Hands back a record that was looked up, and refuses where there is none. */
export const found = <Item>(item: Item | undefined | null): Item => {
  if (item === undefined || item === null) throw notFound();
  return item;
};
