import type { GestureResponderEvent } from 'react-native';

export const hasNativeDriver = false;

/** How far the view that was touched is shifted on the screen. Its value may be a step ahead, a long one on a slow device. */
export const getDrawnShift = ({ currentTarget }: Pick<GestureResponderEvent, 'currentTarget'>) => {
  const shift = /translate[XY]\((.+)px\)/.exec((currentTarget as unknown as HTMLElement).style.transform);
  return shift ? Number(shift[1]) : undefined;
};
