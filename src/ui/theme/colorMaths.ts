/** Pure functions of colours written as six hexadecimal digits, with or without "#". */

type Channels = readonly [red: number, green: number, blue: number];

const LIGHT_THRESHOLD = 170;

export const readChannels = (color: string): Channels => {
  const digits = color.replaceAll('#', '');
  const full = color.length < 5 ? digits.replace(/./g, '$&$&') : digits;
  const value = Number(`0x${full}`) || 0;
  return [value >> 16, (value >> 8) & 255, value & 255];
};

const mapChannels = ([red, green, blue]: Channels, change: (channel: number) => number): Channels => [
  change(red),
  change(green),
  change(blue),
];

export const writeChannels = (channels: Channels) =>
  `#${channels.map((channel) => channel.toString(16).padStart(2, '0')).join('')}`;

/** As the eye sees it, from 0 for black to 255 for white. */
const perceivedBrightness = ([red, green, blue]: Channels) =>
  Math.sqrt(0.299 * red ** 2 + 0.587 * green ** 2 + 0.114 * blue ** 2);

export const isLightHexaColor = (color: string, threshold = LIGHT_THRESHOLD) =>
  perceivedBrightness(readChannels(color)) > threshold;

/** Toward black for a negative share, toward white for a positive one. */
const blend = (channels: Channels, share: number) => {
  const target = share < 0 ? 0 : 255;
  const weight = Math.abs(share);
  return writeChannels(
    mapChannels(channels, (channel) =>
      Math.round(Math.sqrt((1 - weight) * channel ** 2 + weight * target ** 2)),
    ),
  );
};

export const getSecondaryCustomColor = (color: string, ratio = 0.2) =>
  blend(readChannels(color), isLightHexaColor(color) ? -ratio : ratio);

const linear = (channel: number) =>
  channel <= 10 ? channel / 255 / 12.92 : ((channel / 255 + 0.055) / 1.055) ** 2.4;

const contrastOnWhite = (channels: Channels) => {
  const [red, green, blue] = mapChannels(channels, linear);
  return 1.05 / (0.2126 * red + 0.7152 * green + 0.0722 * blue + 0.05);
};

/** Darkens a colour no more than it takes to have a contrast of 3 to 1 on white. */
export const darkenForWhite = (color: string): string => {
  const channels = readChannels(color);
  return contrastOnWhite(channels) >= 3 ? color : darkenForWhite(blend(channels, -0.1));
};

/** Very light colours stay apart from white and nearly black ones apart from grey. */
const adaptedTarget = (channels: Channels, brightness: number, target: number) => {
  const strongest = Math.max(...channels);
  if (strongest < 80) return target * (0.3 + (0.7 * strongest) / 80);
  if (brightness > LIGHT_THRESHOLD) return target * (1 - (0.15 * (brightness - LIGHT_THRESHOLD)) / 255);
  return target;
};

const shadeToward = (target: number) => (color: string) => {
  const channels = readChannels(color);
  const brightness = perceivedBrightness(channels);
  return blend(channels, (adaptedTarget(channels, brightness, target) - brightness) / 255);
};

export const getExtraLightCustomColor = shadeToward(220);
export const getLightestCustomColor = shadeToward(195);
export const getLightCustomColor = shadeToward(170);
export const getStandardCustomColor = shadeToward(145);
export const getDarkCustomColor = shadeToward(120);
export const getDarkestCustomColor = shadeToward(95);
export const getExtraDarkCustomColor = shadeToward(70);

export const getAdjustColorWithValue = (color: string, value: number) => {
  if (value > 127) return color;
  return writeChannels(
    mapChannels(readChannels(color), (channel) =>
      channel + value < 255 ? channel + value : channel - value,
    ),
  );
};

const HSL = /^hsla?\(\s?(\d+)(?:deg)?,?\s(\d+)%,?\s(\d+)%,?\s?(?:\/\s?\d+%|\s+[\d+]?\.?\d+)?\)$/i;

export const getHexFromHSLColor = (text: string) => {
  const parts = HSL.exec(text);
  if (!parts) return null;
  const [hue, saturation, lightness] = [
    Number(parts[1]) / 30,
    Number(parts[2]) / 100,
    Number(parts[3]) / 100,
  ];
  const chroma = saturation * Math.min(lightness, 1 - lightness);
  const channel = (offset: number) => {
    const position = (offset + hue) % 12;
    return Math.round(255 * (lightness - chroma * Math.max(-1, Math.min(position - 3, 9 - position, 1))));
  };
  return writeChannels([channel(0), channel(8), channel(4)]);
};
