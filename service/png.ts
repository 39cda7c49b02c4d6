import { crc32, deflateSync } from 'node:zlib';
import type * as Server from '@/data/model/server';

const chunk = (type: string, data: Uint8Array) => {
  const head = Buffer.alloc(4);
  head.writeUInt32BE(data.length);
  const content = Buffer.concat([Buffer.from(type), data]);
  const sum = Buffer.alloc(4);
  sum.writeUInt32BE(crc32(content));
  return Buffer.concat([head, content, sum]);
};

export type Rgb = readonly number[];
export const toRgb = (color: Server.Color): Rgb => [...Buffer.from(color, 'hex')];

/** A square picture. Places count from -1 to 1, from the upper left corner. */
export const aPng = (size: number, colorAt: (x: number, y: number) => Rgb) => {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(size, 0);
  header.writeUInt32BE(size, 4);
  header.set([8, 2], 8);
  const width = 1 + 3 * size;
  const pixels = Buffer.alloc(width * size);
  for (let row = 0; row < size; row++) {
    for (let column = 0; column < size; column++) {
      const color = colorAt((2 * column) / size - 1, (2 * row) / size - 1);
      pixels.set(color, row * width + 1 + 3 * column);
    }
  }
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
};
