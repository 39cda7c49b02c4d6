import type { ReactNode } from 'react';
import type { ViewProps } from 'react-native';

/** The props of a field that opens a list. On phones its name hides the text that it shows. */
export const combobox = (shown: string): Pick<ViewProps, 'role' | 'aria-valuetext'> => ({
  role: 'combobox',
  'aria-valuetext': shown,
});

/** The props of a control with a sign on it, such as a red dot. Phones say that after the name, as they do a badge. */
export const withSign = (name: string, sign: string): Pick<ViewProps, 'aria-label' | 'aria-valuetext'> => ({
  'aria-label': name,
  'aria-valuetext': sign,
});

/** The props of a control that shows nothing but a picture. Letters in that, such as initials, are not its name. */
export const pictureCalled = (
  name: string | undefined,
  picture: ReactNode,
): Pick<ViewProps, 'aria-label' | 'children'> => ({ 'aria-label': name, children: picture });
