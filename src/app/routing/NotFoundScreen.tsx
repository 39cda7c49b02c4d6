import { t } from '@/i18n';
import { BackLayout } from '@/ui/header/BackLayout';
import { Message } from '@/ui/pages/MessagePage';

export const NotFoundScreen = () => (
  <BackLayout reachesBottom>
    <Message heading={t('notFound.label')} />
  </BackLayout>
);
