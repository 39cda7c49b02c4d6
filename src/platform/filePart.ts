import type { PickedFile } from './pickedFile';

/** A file as a part of a form. The system reads it from its location while the form is sent. */
export const filePart = ({ uri, name, type }: PickedFile) => ({ uri, name, type }) as unknown as Blob;
