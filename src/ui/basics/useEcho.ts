import type { TextInputProps } from 'react-native';

export type EchoedProps = Pick<TextInputProps, 'value' | 'onChangeText'>;

/** Only iOS has anything to add to a field's props. */
export const useEcho = (_: EchoedProps): EchoedProps => ({});
