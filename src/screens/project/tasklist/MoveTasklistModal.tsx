import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import type { Id } from '@/data/model/server';
import { getFlatItems, type ItemView } from '@/data/store/projects';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { Icon } from '@/ui/basics/Icon';
import { Text } from '@/ui/basics/Text';
import { SelectModal } from '@/ui/select/SelectModal';
import { fontSizes, scaling } from '@/ui/theme';
import { canEditProject } from '../canEditProject';

interface ProjectLabelProps {
  item: ItemView;
  isSelected: boolean;
}

const ProjectLabel = ({ item, isSelected }: ProjectLabelProps) => (
  <View style={styles.row}>
    {item.isShared && <Icon name="reply" size={scaling.moderateScale(12)} style={styles.shared} />}
    <Icon name={item.projectIsPro ? 'work' : 'person'} size={fontSizes.XXL} color={`#${item.color}`} />
    <Text numberOfLines={1} style={[styles.name, isSelected && styles.selected]}>
      {item.projectName}
    </Text>
  </View>
);

interface MoveTasklistModalProps {
  projectId: Id;
  isVisible: boolean;
  setMoveTasklistModalVisible: (isVisible: boolean) => void;
  onMoveTasklist: (targetProjectId: Id) => void;
  mainColor: string;
  secondaryColor: string;
}

/** The projects into which the user may put a list. */
export const MoveTasklistModal = ({
  projectId,
  isVisible,
  setMoveTasklistModalVisible,
  onMoveTasklist,
  ...colors
}: MoveTasklistModalProps) => {
  const { items } = useSelectors([getFlatItems()]);
  const options = items
    .filter(({ profileType }) => canEditProject(profileType))
    .sort((one, other) => one.projectName.localeCompare(other.projectName))
    .map((item) => ({
      value: item.project,
      label: item.projectName,
      renderOption: ({ isSelected }: { isSelected: boolean }) => (
        <ProjectLabel item={item} isSelected={isSelected} />
      ),
    }));
  return (
    <SelectModal
      label={t('taskDetailModal.whatTab.projectLabel')}
      options={options}
      value={projectId}
      selectModalVisible={isVisible}
      setSelectModalVisible={setMoveTasklistModalVisible}
      onOptionSelect={({ value }) => value && value !== projectId && onMoveTasklist(value)}
      {...colors}
    />
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: scaling.moderateScale(10) },
  shared: {
    position: 'absolute',
    right: '100%',
    color: CV_UI_COLORS.GREY_60,
    transform: [{ scaleX: -1 }],
  },
  name: { flexShrink: 1, fontSize: fontSizes.XXL },
  selected: { color: CV_UI_COLORS.EMPHASIS },
});
