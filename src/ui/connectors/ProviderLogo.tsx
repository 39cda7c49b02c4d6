import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { G, Path, Rect } from 'react-native-svg';
import type { ProviderName } from '@/shell/pendingAuthorisation';
import { scaling } from '../theme';

const SIZE = scaling.moderateScale(25);

// The colours are the providers' own.
const marks: Record<ProviderName, ReactNode> = {
  google: (
    <G fill="none" strokeWidth={4.4}>
      <Path stroke="#EA4335" d="M18.4 5.3A9.3 9.3 0 0 0 3.7 7.8" />
      <Path stroke="#FBBC05" d="M3.7 7.8a9.3 9.3 0 0 0 0 8.4" />
      <Path stroke="#34A853" d="M3.7 16.2a9.3 9.3 0 0 0 14.3 2.9" />
      <Path stroke="#4285F4" d="M18 19.1a9.3 9.3 0 0 0 3.3-7.1H12" />
    </G>
  ),
  outlook: (
    <G>
      <Rect x={1} y={1} width={10.5} height={10.5} fill="#F25022" />
      <Rect x={12.5} y={1} width={10.5} height={10.5} fill="#7FBA00" />
      <Rect x={1} y={12.5} width={10.5} height={10.5} fill="#00A4EF" />
      <Rect x={12.5} y={12.5} width={10.5} height={10.5} fill="#FFB900" />
    </G>
  ),
  trello: (
    <G>
      <Rect x={1} y={1} width={22} height={22} rx={3} fill="#0079BF" />
      <Rect x={4} y={4} width={6.8} height={15} rx={1.3} fill="#FFFFFF" />
      <Rect x={13.2} y={4} width={6.8} height={9.5} rx={1.3} fill="#FFFFFF" />
    </G>
  ),
};

export const ProviderLogo = ({ name }: { name: ProviderName }) => (
  <View aria-hidden>
    <Svg width={SIZE} height={SIZE} viewBox="0 0 24 24">
      {marks[name]}
    </Svg>
  </View>
);
