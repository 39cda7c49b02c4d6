export const UNKNOWN_TYPE = 'application/octet-stream';

/** What a picker of files or photos hands over. */
export interface PickedFile {
  uri: string;
  name: string;
  type: string;
  /** In bytes. Absent or 0 where the picker doesn't tell. */
  size?: number;
  /** In the browser alone. */
  file?: File;
}

/** Lets the user choose one file. `denied`: the app has no permission for where it would come from. */
export type FilePicker = () => Promise<PickedFile | 'cancelled' | 'denied'>;
