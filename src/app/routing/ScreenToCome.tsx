import { useNavigate } from '@/shell/navigation';
import { homeRoute } from '@/shell/routes';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { fontSizes } from '@/ui/theme';

/** Stands in for a screen that is still to be built, so that every link leads somewhere and back. */
export const ScreenToCome = ({ title }: { title: string }) => {
  const navigate = useNavigate();
  const goBack = () =>
    navigate.index > 0 ? navigate(-1) : navigate(homeRoute.getPathname(), { replace: true });
  return (
    <HeaderLayout
      headerTitle={title}
      leftIconName="arrow-back"
      leftIconFontSize={fontSizes.XXXXL}
      onLeftPress={goBack}
    >
      {null}
    </HeaderLayout>
  );
};
