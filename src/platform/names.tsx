import type { ReactNode } from 'react';
import type { ViewProps } from 'react-native';

/** The props of a field that opens a list. On phones its name hides the text that it shows. */
export const combobox = (shown: string): Pick<ViewProps, 'role' | 'aria-valuetext'> => ({
  role: 'combobox',
  'aria-valuetext': shown,
});

/** The props of a control that shows nothing but a picture. Letters in that, such as initials, are not its name. */
export const pictureCalled = (
  name: string | undefined,
  picture: ReactNode,
): Pick<ViewProps, 'aria-label' | 'children'> => ({ 'aria-label': name, children: picture });
