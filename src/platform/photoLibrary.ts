import type { PhotoLibrary } from './photos';

/**
 * A page can't list photos, and Android's store refuses the permission for it to an app that only wants an avatar.
 * There the system's picker serves.
 */
export const photoLibrary: PhotoLibrary | undefined = undefined;
