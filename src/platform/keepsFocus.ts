import type { ViewProps } from 'react-native';

/** For what is pressed while a field has the focus: on phones the field keeps it by itself. */
export const keepsFocus: ViewProps = {};
