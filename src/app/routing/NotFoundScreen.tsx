import { t } from '@/i18n';
import { BackLayout } from '@/ui/header/BackLayout';
import { MessagePage } from '@/ui/pages/MessagePage';

export const NotFoundScreen = () => (
  <BackLayout>
    <MessagePage heading={t('notFound.label')} />
  </BackLayout>
);
