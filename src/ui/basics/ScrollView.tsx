import type { Ref } from 'react';
import { type ScrollViewInstance, type ScrollViewProps, ScrollView as SystemScrollView } from 'react-native';

/** The system's own takes the first press to close the keyboard, also in the windows that open from it. */
export const ScrollView = (props: ScrollViewProps & { ref?: Ref<ScrollViewInstance> }) => (
  <SystemScrollView {...props} keyboardShouldPersistTaps="handled" />
);
