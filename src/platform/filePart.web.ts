import type { PickedFile } from './pickedFile';

export const filePart = ({ file }: PickedFile): Blob => file!;
