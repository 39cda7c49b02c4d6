import type * as Server from '@/data/model/server';
import { aPng, type Rgb, toRgb } from '../png';
import type { State, StoredFile } from '../state';

const LIGHT: Rgb = [255, 246, 232];

const aPortrait = (color: Server.Color) => {
  const ground = toRgb(color);
  return aPng(96, (x, y) => {
    const isHead = x ** 2 + (y + 0.2) ** 2 < 0.12;
    const isShoulder = (x / 0.68) ** 2 + ((y - 0.98) / 0.66) ** 2 < 1;
    return isHead || isShoulder ? LIGHT : ground;
  });
};

const aFront = (color: Server.Color) => {
  const ground = toRgb(color);
  return aPng(96, (x, y) => {
    const isRoof = y < -0.2 && y > Math.abs(x) - 0.8;
    const isColumn = y >= -0.1 && y < 0.6 && Math.abs(x) < 0.6 && Math.round((x + 1) * 10) % 3 !== 0;
    return isRoof || isColumn ? LIGHT : ground;
  });
};

const drawings = { portrait: aPortrait, front: aFront };

/** Puts a picture onto the picture host. */
export const addPicture = (
  state: State,
  publicId: string,
  drawing: keyof typeof drawings,
  color: Server.Color,
): Server.Picture => {
  const name = `${publicId}.png`;
  state.pictures.set(publicId, { name, type: 'image/png', bytes: new Uint8Array(drawings[drawing](color)) });
  return `v1712000000/${name}`;
};

const aPdf = (text: string) => {
  const page = `BT /F1 18 Tf 60 760 Td (${text.replace(/[^ -~]|[()\\]/g, '?')}) Tj ET`;
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F1 5 0 R>>>>>>',
    `<</Length ${page.length}>>stream\n${page}\nendstream`,
    '<</Type/Font/Subtype/Type1/BaseFont/Helvetica>>',
  ];
  let file = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = file.length;
    file += `${index + 1} 0 obj${object}endobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  return `${file}${table}trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
};

/** A small file whose content fits its name. */
export const aFile = (name: string): StoredFile => {
  const [title = '', ending] = name.split(/\.(?=\w+$)/);
  const file = (type: string, content: string | Uint8Array) => ({
    name,
    type,
    bytes: new Uint8Array(Buffer.from(content)),
  });
  switch (ending) {
    case 'pdf':
      return file('application/pdf', aPdf(title));
    case 'png':
      return file('image/png', aFront('89AFC0'));
    case 'csv':
      return file('text/csv', `item;amount\n${title};12\nspare;2\n`);
    default:
      return file('text/plain', `${title}\n`);
  }
};
