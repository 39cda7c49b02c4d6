import { File } from 'expo-file-system';
import type { PickedFile } from './pickedFile';

/** A file as a part of a form. Expo's `fetch` takes bytes, not locations; they are read when the form is sent. */
export const filePart = ({ uri, name, type }: PickedFile) =>
  ({ name, type, bytes: async () => new Uint8Array(await new File(uri).arrayBuffer()) }) as unknown as Blob;
