import { Dimensions } from 'react-native';

export interface WindowSize {
  width: number;
  height: number;
}

const REFERENCE_WINDOW: WindowSize = { width: 350, height: 680 };

export const createScaling = ({ width, height }: WindowSize) => {
  const scale = (size: number) => Math.ceil((width / REFERENCE_WINDOW.width) * size);
  return {
    /** For widths. */
    scale,
    /** For the heights of rows and fields. */
    verticalScale: (size: number) => Math.ceil((height / REFERENCE_WINDOW.height) * size),
    /** For fonts, paddings, radii, icons and whatever should grow more slowly than the window. */
    moderateScale: (size: number, factor = 0.5) => Math.ceil(size + (scale(size) - size) * factor),
    isTablet: height / width < 1.6,
    pixelRatiosEnum: { MDPI: 1, HDPI: 1.5, XHDPI: 2, XXHDPI: 3 },
  } as const;
};

export type Scaling = ReturnType<typeof createScaling>;

/** Measured once: turning the phone or resizing the window changes no size. */
export const scaling = createScaling(Dimensions.get('window'));
