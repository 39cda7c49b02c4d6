import { t } from '@/i18n';
import { Text } from '@/ui/basics/Text';
import { fontSizes } from '@/ui/theme';
import { PanelLayer } from './PanelLayer';

/** Stands in for the settings of a project until they are built. */
export const ProjectSettingsToCome = ({ onClose }: { onClose: () => void }) => (
  <PanelLayer onClose={onClose}>
    <Text role="heading" style={{ fontSize: fontSizes.XLLX }}>
      {t('header.settingsLabel')}
    </Text>
  </PanelLayer>
);
