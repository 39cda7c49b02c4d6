import { useNavigate } from '@/shell/navigation';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { fontSizes } from '@/ui/theme';
import { goBack } from './goBack';

interface ScreenToComeProps {
  title: string;
  /** One step back unless the screen leads elsewhere. */
  onBack?: () => void;
}

/** Stands in for a screen that is still to be built, so that every link leads somewhere and back. */
export const ScreenToCome = ({ title, onBack }: ScreenToComeProps) => {
  const navigate = useNavigate();
  return (
    <HeaderLayout
      headerTitle={title}
      leftIconName="arrow-back"
      leftIconFontSize={fontSizes.XXXXL}
      onLeftPress={onBack ?? (() => goBack(navigate))}
    >
      {null}
    </HeaderLayout>
  );
};
