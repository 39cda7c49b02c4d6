import { t } from '@/i18n';
import { useNavigate } from '@/shell/navigation';
import { HeaderLayout } from '@/ui/header/HeaderLayout';
import { MessagePage } from '@/ui/pages/MessagePage';
import { fontSizes } from '@/ui/theme';
import { goBack } from './goBack';

export const NotFoundScreen = () => {
  const navigate = useNavigate();
  return (
    <HeaderLayout
      leftIconName="arrow-back"
      leftIconFontSize={fontSizes.XXXXL}
      onLeftPress={() => goBack(navigate)}
    >
      <MessagePage heading={t('notFound.label')} />
    </HeaderLayout>
  );
};
