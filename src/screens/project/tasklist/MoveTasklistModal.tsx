import { canEditProject } from '@/data/model/permissions';
import type { Id } from '@/data/model/server';
import { getFlatItems } from '@/data/store/projects';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { ProjectLabel } from '@/ui/sections/ProjectLabel';
import { SelectModal } from '@/ui/select/SelectModal';

interface MoveTasklistModalProps {
  projectId: Id;
  isVisible: boolean;
  setMoveTasklistModalVisible: (isVisible: boolean) => void;
  onMoveTasklist: (targetProjectId: Id) => void;
}

/** The projects into which the user may put a list. */
export const MoveTasklistModal = ({
  projectId,
  isVisible,
  setMoveTasklistModalVisible,
  onMoveTasklist,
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
    />
  );
};
