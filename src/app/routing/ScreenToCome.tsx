import { useNavigate } from '@/shell/navigation';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { fontSizes } from '@/ui/theme';
import { goBack } from './goBack';

/** Stands in for a screen that is still to be built, so that every link leads somewhere and back. */
export const ScreenToCome = ({ title }: { title: string }) => {
  const navigate = useNavigate();
  return (
    <HeaderLayout
      headerTitle={title}
      leftIconName="arrow-back"
      leftIconFontSize={fontSizes.XXXXL}
      onLeftPress={() => goBack(navigate)}
    >
      {null}
    </HeaderLayout>
  );
};
