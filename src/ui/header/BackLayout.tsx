import { goBack } from '@/shell/goBack';
import { useNavigate } from '@/shell/navigation';
import { useBackPress } from '@/shell/useBackPress';
import { fontSizes } from '../theme';
import { HeaderLayout, type HeaderLayoutProps } from './HeaderLayout';

type OfTheLeft = `${'left' | 'Left' | 'onLeft'}${string}`;

interface BackLayoutProps<MenuValue> extends Omit<HeaderLayoutProps<MenuValue>, 'headerTitle' | OfTheLeft> {
  title?: string;
  /** What the arrow and the system's back button do in place of one step back. */
  onBack?: () => void;
}

/** The frame of every screen that leads back. */
export const BackLayout = <MenuValue,>({ title, onBack, ...props }: BackLayoutProps<MenuValue>) => {
  const navigate = useNavigate();
  const leave = () => (onBack ? onBack() : goBack(navigate));
  useBackPress(leave);
  return (
    <HeaderLayout
      headerTitle={title}
      leftIconName="arrow-back"
      leftIconFontSize={fontSizes.XXXXL}
      rightIconFontSize={fontSizes.XXXXL}
      onLeftPress={leave}
      {...props}
    />
  );
};
