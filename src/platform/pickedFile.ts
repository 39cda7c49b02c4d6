/** What a picker of files or photos hands over. */
export interface PickedFile {
  uri: string;
  name: string;
  type: string;
  /** In the browser alone. */
  file?: File;
}
