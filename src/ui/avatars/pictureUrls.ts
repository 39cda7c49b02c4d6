import { getEnvVariable } from '@/shell/settings';

/** The sizes in which the picture host delivers avatars, in pixels. */
export const AVATAR_FORMAT = {
  50: 'w_50,h_50',
  80: 'w_80,h_80',
  100: 'w_100,h_100',
  120: 'w_120,h_120',
  200: 'w_200,h_200',
} as const;

type AvatarFormat = (typeof AVATAR_FORMAT)[keyof typeof AVATAR_FORMAT];

const pictureUrl = (path: string, ...transformations: string[]) =>
  [getEnvVariable('IMAGE_DELIVERY_URL'), 'corvanta/image/upload', ...transformations, path].join('/');

const fitted = (format: AvatarFormat) => `${format},c_fit,b_transparent`;

/** Where the picture stored under the path is delivered. */
export const getAvatarPath = (path: string, format: AvatarFormat) => pictureUrl(path, fitted(format));

/** The same, cut to the hexagon of people's avatars. */
export const getHexagonalAvatarPath = (path: string, format: AvatarFormat) =>
  pictureUrl(path, 'l_hexagon_sample,fl_cutter,f_auto', fitted(format));

/** Demonstrations run without the picture host. */
export const getDemoAvatarPath = (path: string) => {
  const [publicId] = path.slice(path.lastIndexOf('/') + 1).split('.', 1);
  return `${getEnvVariable('LOCAL_DEMO_IMAGE_URL')}/images/mobile_avatars/${publicId}.webp`;
};

export const getBadgePictureUrl = (icon: string) =>
  getEnvVariable('IS_LOCAL_DEMO') === 'yes'
    ? `${getEnvVariable('LOCAL_DEMO_IMAGE_URL')}/images/badges/${icon
        .replace(/[?#].*/, '')
        .split('/')
        .at(-1)}`
    : icon;
