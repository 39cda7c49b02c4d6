import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { useFocusWhile } from '@/platform/focus';
import { useBackPress } from '@/shell/useBackPress';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { CV_UI_COLORS, fontSizes, scaling, THEME_COLORS } from '@/ui/theme';
import { StatProjectFilter } from './enums';
import { kindColors } from './figures';

const { moderateScale } = scaling;
const { EMPHASIS, GREY_12, GREY_60, WHITE } = CV_UI_COLORS;
const { ALL, PRO, PERSO } = StatProjectFilter;

const ITEMS = [
  { filter: ALL, label: 'allProjectsFilter', icon: 'insert-drive-file', color: GREY_60 },
  { filter: PRO, label: 'proProjectFilterLabel', icon: 'work', color: kindColors.pro },
  { filter: PERSO, label: 'persoProjectFilterLabel', icon: 'person', color: kindColors.perso },
] as const;

interface ProjectTypeFilterPanelProps {
  activeFilter: StatProjectFilter;
  onPress: (filter: StatProjectFilter) => void;
  onClose: () => void;
}

export const ProjectTypeFilterPanel = ({ activeFilter, onPress, onClose }: ProjectTypeFilterPanelProps) => {
  useBackPress(onClose);
  return (
    <View
      {...useFocusWhile(true)}
      role="radiogroup"
      aria-label={t('dashboardScreen.statistics.filterByLabel')}
      style={styles.panel}
    >
      {ITEMS.map(({ filter, label, icon, color }) => {
        const isActive = filter === activeFilter;
        return (
          <Touchable
            key={filter}
            role="radio"
            aria-checked={isActive}
            disabled={isActive}
            style={styles.item}
            onPress={() => onPress(filter)}
          >
            <Icon name={icon} size={fontSizes.XXXL} color={isActive ? color : GREY_60} />
            <Text style={[styles.label, isActive && styles.active]}>
              {t(`dashboardScreen.statistics.${label}`)}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  panel: { ...StyleSheet.absoluteFill, backgroundColor: WHITE },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(15),
    padding: moderateScale(18),
    borderBottomWidth: 1,
    borderBottomColor: THEME_COLORS.SEPARATOR,
  },
  label: { flexShrink: 1, fontSize: fontSizes.XLLX, color: GREY_12 },
  active: { color: EMPHASIS },
});
