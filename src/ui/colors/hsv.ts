import { readChannels, writeChannels } from '../theme';

/** A colour as people mix it: the hue in degrees, the other two in percent. */
export interface Hsv {
  hue: number;
  saturation: number;
  value: number;
}

export const toHsv = (color: string): Hsv => {
  const [red, green, blue] = readChannels(color);
  const strongest = Math.max(red, green, blue);
  const range = strongest - Math.min(red, green, blue);
  const turn = () => {
    if (range === 0) return 0;
    if (strongest === red) return (green - blue) / range;
    return strongest === green ? 2 + (blue - red) / range : 4 + (red - green) / range;
  };
  return {
    hue: (turn() * 60 + 360) % 360,
    saturation: strongest && (range / strongest) * 100,
    value: (strongest / 255) * 100,
  };
};

/** As "#" and six digits in capitals, like the presets. */
export const toHexa = ({ hue, saturation, value }: Hsv) => {
  const channel = (offset: number) => {
    const position = (offset + hue / 60) % 6;
    const share = Math.max(0, Math.min(position, 4 - position, 1));
    return Math.round(255 * (value / 100) * (1 - (saturation / 100) * share));
  };
  return writeChannels([channel(5), channel(3), channel(1)]).toUpperCase();
};
