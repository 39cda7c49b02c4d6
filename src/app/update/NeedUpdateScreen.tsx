import { t } from '@/i18n';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { MessagePage } from '@/ui/pages/MessagePage';
import { openStore } from './appStore';

export const NeedUpdateScreen = () => (
  <MessagePage
    heading={t('needUpdate.messageInfo')}
    detail={<ThemedButton title={t('needUpdate.goToStoreBtnLabel')} onPress={openStore} />}
  />
);
