import type { RestClient } from '@/data/manager/RestClient';
import type { OnSent } from '@/platform/fetchFile';
import type { PickedFile } from '@/platform/pickedFile';
import { form } from './body';

export interface AvatarUpload {
  /** The origin of the picture host. */
  host: string;
  /** Tells the host how to store a picture that comes without a signature. */
  preset: string;
  file: PickedFile;
  onSent?: OnSent;
}

export const postAvatar = (
  rest: RestClient,
  { host, preset, file, onSent }: AvatarUpload,
  abortSignal?: AbortSignal,
) =>
  rest.request<{ version?: number; public_id?: string; format?: string } | undefined>({
    url: `${host}/v1_1/corvanta/image/upload`,
    isFullPath: true,
    method: 'POST',
    withToken: false,
    isFormData: true,
    // The host reads the format from the bytes.
    body: form({ upload_preset: preset, file: { ...file, name: 'avatar.png' } }),
    onSent,
    abortSignal,
  });
