import type * as Server from '@/data/model/server';
import { filePart } from '@/platform/filePart';
import type { PickedFile } from '@/platform/pickedFile';

/** The new value of a custom field, always as a list; [null] takes the value away. */
export interface CustomFieldChange {
  customField?: Server.Id;
  customValues?: readonly Server.CustomValue['content'][];
}

/** The named fields alone; those that the caller left out stay out. */
export const pick = <Fields extends object, Name extends keyof Fields>(
  fields: Fields,
  names: readonly Name[],
) => Object.fromEntries(names.map((name) => [name, fields[name]])) as Pick<Fields, Name>;

type Part = PickedFile | string | number | boolean | null | undefined;

/** A multipart form of the parts that have a value; a list becomes one part for each of its files. */
export const form = (parts: Record<string, Part | readonly PickedFile[]>) => {
  const body = new FormData();
  for (const [name, content] of Object.entries(parts)) {
    for (const part of [content].flat() as Part[]) {
      if (part === undefined || part === null || part === '') continue;
      body.append(name, typeof part === 'object' ? filePart(part) : String(part));
    }
  }
  return body;
};

export interface Upload {
  files?: readonly PickedFile[];
  file?: PickedFile;
  filename?: string;
  link?: string;
}
/** Phones escape the name that a file brings along, so that of a single one travels beside it as well. */
export const uploadForm = ({ files, file, filename, link }: Upload) =>
  form({ 'attachment[]': files, attachment: file, filename: filename || file?.name, link });
