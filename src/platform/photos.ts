import type { PickedFile } from './pickedFile';

export interface Photo {
  uri: string;
  extension: string;
}

interface PhotoPage {
  photos: Photo[];
  /** Where the next page begins, if there is one. */
  next?: number;
}

/** `limited`: to the photos that the user has selected for the app. */
export type PhotoAccess = 'granted' | 'limited' | 'denied';

/** The photos of the device, newest first. */
export interface PhotoLibrary {
  /** The system asks the user once. After that only its settings change the answer. */
  requestAccess(): Promise<PhotoAccess>;
  getPage(size: number, start: number): Promise<PhotoPage>;
  /** Opens the system's screen for limited access. What comes of it is told by `onChange`. */
  editSelection(): Promise<void>;
  onChange(listener: () => void): () => void;
  /** A file that can be sent, in a format that everybody can show. */
  toFile(photo: Photo): Promise<PickedFile>;
}
