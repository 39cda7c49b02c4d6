import { t } from '@/i18n';
import { MessagePage } from '@/ui/pages/MessagePage';
import { BackHeader } from './BackHeader';

export const NotFoundScreen = () => (
  <BackHeader>
    <MessagePage heading={t('notFound.label')} />
  </BackHeader>
);
