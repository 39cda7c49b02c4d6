import type { PickedFile } from './pickedFile';

export const filePart = ({ file, name, type }: PickedFile): Blob => new File([file!], name, { type });
