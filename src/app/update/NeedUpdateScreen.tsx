import { t } from '@/i18n';
import { openStore } from '@/shell/update/appStore';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { MessagePage } from '@/ui/pages/MessagePage';

export const NeedUpdateScreen = () => (
  <MessagePage
    heading={t('needUpdate.messageInfo')}
    detail={<ThemedButton title={t('needUpdate.goToStoreBtnLabel')} onPress={openStore} />}
  />
);
