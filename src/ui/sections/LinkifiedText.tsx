import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, type TextProps } from 'react-native';
import { openAddress } from '../basics/openAddress';
import { pressByKeyboard } from '../basics/pressByKeyboard';
import { Text } from '../basics/Text';
import { fontFamilies, THEME_COLORS } from '../theme';

const ADDRESS = /((?:https?:\/\/|www\.)\S+)/;

const open = async (address: string) => {
  const url = address.startsWith('http') ? address : `http://${address}`;
  if (!(await openAddress(url))) console.log(`${url} Not supported`);
};

const Address = ({ children: address }: { children: string }) => {
  const press = { onPress: () => open(address) };
  return (
    <Text role="link" style={styles.address} {...pressByKeyboard('link', press)} {...press}>
      {address}
    </Text>
  );
};

interface LinkifiedTextProps extends TextProps {
  children: string;
  /** The container of the text. */
  component?: ComponentType<TextProps & { children?: ReactNode }>;
}

/** A text whose web addresses can be pressed. */
export const LinkifiedText = ({ children, component: Container = Text, ...props }: LinkifiedTextProps) => (
  <Container {...props}>
    {children.split(ADDRESS).map((piece, index) =>
      // Splitting by a group puts the addresses at the odd places.
      index % 2 === 0 ? piece : <Address key={index}>{piece}</Address>,
    )}
  </Container>
);

const styles = StyleSheet.create({
  address: { color: THEME_COLORS.TEXT_LABEL, fontFamily: fontFamilies.MAIN_BOLD },
});
