import { StyleSheet } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import type { ItemView } from '@/data/store/projects';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { fontSizes, layoutSizes, scaling } from '@/ui/theme';

const { moderateScale } = scaling;

interface Props {
  item: ItemView;
  isClosed: boolean;
  disabled: boolean;
  onToggleFolder: (folderId: string) => void;
}

export const SidebarFolderRow = ({ item, isClosed, disabled, onToggleFolder }: Props) => (
  <Touchable
    aria-expanded={!isClosed}
    disabled={disabled}
    style={styles.row}
    onPress={() => onToggleFolder(item.id)}
  >
    <Icon name={isClosed ? 'folder' : 'folder-open'} size={fontSizes.XLX} color={CV_UI_COLORS.GREY_60} />
    <Text numberOfLines={1} style={styles.name}>
      {item.name}
    </Text>
  </Touchable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(10),
    height: layoutSizes.PROJECT_ELEMENT_HEIGHT + moderateScale(5),
    paddingHorizontal: moderateScale(15),
    backgroundColor: CV_UI_COLORS.GREY_97,
  },
  name: { flex: 1, fontSize: fontSizes.XLX, color: CV_UI_COLORS.GREY_60 },
});
