import * as picturesApi from '@/data/api/pictures';
import { ABORT_CONTROLLER_NAMES } from '@/data/manager/abortControllers';
import { modifier, type RequestContext } from '@/data/manager/records';

/** Answers with the path of the stored picture, which is nobody's until the caller saves it. */
export const uploadAvatar = modifier({
  requestName: 'uploadAvatar',
  isIndependent: true,
  abortControllerName: ABORT_CONTROLLER_NAMES.UPLOAD_AVATAR,
  modify: async ({ clients, param }: RequestContext<picturesApi.AvatarUpload>, abortController) => {
    const answer = await picturesApi.postAvatar(clients.restClient, param, abortController?.signal);
    const { version, public_id: publicId, format } = answer ?? {};
    if (!version || !publicId || !format) throw new Error('The picture host has stored no picture');
    return { path: `v${version}/${publicId}.${format}` };
  },
});
