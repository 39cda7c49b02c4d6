import type { StoredFile } from '../state';
import { malformed, wrong } from './refusals';
import { texts } from './texts';

const LARGEST = 10_485_760;

/** What came in a form: texts by their name, and files by theirs. */
export interface Form {
  texts: Record<string, string>;
  files: Record<string, StoredFile[]>;
}

export const readForm = async (request: globalThis.Request): Promise<Form> => {
  const sent = await request.formData().catch(() => {
    throw malformed('the body is no form');
  });
  const form: Form = { texts: {}, files: {} };
  // The types of React Native know no way to read a form.
  for (const [key, part] of sent as unknown as Iterable<[string, string | File]>) {
    if (typeof part === 'string') form.texts[key] = part;
    else {
      const bytes = new Uint8Array(await part.arrayBuffer());
      form.files[key] = [...(form.files[key] ?? []), { name: part.name, type: part.type, bytes }];
    }
  }
  return form;
};

export const checkSize = (files: StoredFile[]) => {
  if (files.some(({ bytes }) => bytes.length > LARGEST)) throw wrong(texts.largeFile);
};

/** A file to be kept by whoever asked for it. */
export const fileAnswer = ({ name, type, bytes }: StoredFile) =>
  new Response(bytes, {
    headers: {
      'Content-Type': type || 'application/octet-stream',
      'Content-Disposition': `attachment; filename*=UTF-8''${encodeURIComponent(name)}`,
    },
  });
