import { useEffect } from 'react';
import type { TextProps } from 'react-native';
import { announce } from '@/platform/announce';
import { Text } from './Text';

interface AnnouncedProps extends TextProps {
  role?: 'alert' | 'status';
  children: string;
}

/** A text that a screen reader says when it appears or changes, wherever the user is: an error, a result. */
export const Announced = ({ role = 'alert', ...props }: AnnouncedProps) => {
  useEffect(() => announce(props.children), [props.children]);
  return <Text role={role} {...props} />;
};
