import type { ReactNode } from 'react';
import { Dimensions } from 'react-native';
import { Sliding } from '@/ui/basics/Sliding';

/** Comes up from the bottom of the screen when it is first drawn. */
export const SlideIn = ({ children }: { children: ReactNode }) => (
  <Sliding axis="y" from={Dimensions.get('window').height} to={0} duration={300}>
    {children}
  </Sliding>
);
