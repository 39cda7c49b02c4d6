import type { ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { bottomInset } from '@/platform/insets';

/** Stands around a whole screen, which then ends where the keyboard begins. */
export const AboveKeyboard = ({ children }: { children: ReactNode }) => (
  <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={-bottomInset} style={styles.screen}>
    {children}
  </KeyboardAvoidingView>
);

const styles = StyleSheet.create({ screen: { flex: 1 } });
