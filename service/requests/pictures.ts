import { randomBytes } from 'node:crypto';
import { badgePicture } from '../badges';
import { checkSize } from '../http/files';
import { found, malformed } from '../http/refusals';
import { open } from '../http/requests';

/** How pictures begin: what the client calls them says nothing. */
const formats = [
  { format: 'png', type: 'image/png', start: /^\x89PNG/ },
  { format: 'jpg', type: 'image/jpeg', start: /^\xff\xd8\xff/ },
  { format: 'gif', type: 'image/gif', start: /^GIF8/ },
  { format: 'webp', type: 'image/webp', start: /^RIFF....WEBP/s },
];

const formatOf = (bytes: Uint8Array) => {
  const beginning = String.fromCharCode(...bytes.subarray(0, 12));
  return formats.find(({ start }) => start.test(beginning));
};

/** The picture host. Its answers have no envelope, and it takes pictures from whoever has the form for it. */
export const pictureRequests = [
  open('POST v1_1/corvanta/image/upload', ({ state, form }) => {
    const [file] = form?.files.file ?? [];
    const format = file && formatOf(file.bytes);
    if (!format) throw malformed('there is no picture');
    checkSize([file]);
    const publicId = randomBytes(10).toString('hex');
    state.pictures.set(publicId, { ...file, type: format.type });
    return Response.json({
      version: Math.floor(state.now().getTime() / 1000),
      public_id: publicId,
      format: format.format,
    });
  }),

  open('GET images/badges/:picture', ({ path }) => {
    const [, level] = found(path.picture.match(/-(\d)\.png$/));
    return new Response(badgePicture(Number(level)), { headers: { 'Content-Type': 'image/png' } });
  }),

  // Between the address and the version stand transformations; they are left to whoever shows the picture.
  open('GET corvanta/image/upload/:place{.+}', ({ state, path }) => {
    const [publicId = ''] = path.place
      .split('/')
      .at(-1)!
      .split(/\.\w+$/);
    const { type, bytes } = found(state.pictures.get(publicId));
    return new Response(bytes, { headers: { 'Content-Type': type, 'Cache-Control': 'max-age=31536000' } });
  }),
];
