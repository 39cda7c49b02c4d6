import { useMemo } from 'react';
import Svg, { Path, Rect } from 'react-native-svg';
import { encode } from 'uqr';
import { CV_UI_COLORS, THEME_COLORS } from '@/ui/theme';

/** The white border that scanners need, in dots. */
const QUIET_ZONE = 4;

interface QrCodeProps {
  value: string;
  size: number;
  'aria-label': string;
}

export const QrCode = ({ value, size, 'aria-label': label }: QrCodeProps) => {
  const { side, path } = useMemo(() => {
    const { data, size: side } = encode(value, { ecc: 'M', border: QUIET_ZONE });
    const dots = data.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : '')));
    return { side, path: dots.join('') };
  }, [value]);
  return (
    <Svg role="img" aria-label={label} width={size} height={size} viewBox={`0 0 ${side} ${side}`}>
      <Rect width={side} height={side} fill={CV_UI_COLORS.WHITE} />
      <Path d={path} fill={THEME_COLORS.BLACK} />
    </Svg>
  );
};
