import type { PickedFile } from '@/platform/pickedFile';

const MAX_SIZE = 10 * 1024 * 1024;

/** Why a file can't be attached, if it can't. One whose size isn't known is left to the service. */
export function checkFile(
  { name, size = 0 }: Pick<PickedFile, 'name' | 'size'>,
  takenNames: readonly string[],
) {
  if (takenNames.includes(name)) return 'alreadyExist';
  return size > MAX_SIZE ? 'fileTooLarge' : undefined;
}
