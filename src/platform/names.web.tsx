import type { ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';

/** Browsers take the text for the value by themselves. */
export const combobox = (_shown: string): Pick<ViewProps, 'role' | 'aria-valuetext'> => ({
  role: 'combobox',
});

export const withSign = (name: string, sign: string): Pick<ViewProps, 'aria-label' | 'aria-valuetext'> => ({
  'aria-label': `${name}, ${sign}`,
});

export const pictureCalled = (
  name: string | undefined,
  picture: ReactNode,
): Pick<ViewProps, 'aria-label' | 'children'> => ({
  'aria-label': undefined,
  children: (
    <View role="img" aria-label={name}>
      {picture}
    </View>
  ),
});
