import { t } from '@/i18n';
import { askForStorage } from '@/platform/downloads';

export const checkForPermission = () =>
  askForStorage({
    title: t('taskDetailModal.whatTab.attachmentsSection.requestPermissionTitle'),
    message: t('taskDetailModal.whatTab.attachmentsSection.requestPermissionMessage'),
    buttonPositive: t('confirmModal.confirmLabel'),
  });
