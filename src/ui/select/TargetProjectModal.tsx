import { canEditProject } from '@/data/model/permissions';
import type { Id } from '@/data/model/server';
import { getFlatItems } from '@/data/store/projects/items.records';
import { alphabet } from '@/i18n/alphabet';
import { useSelectors } from '@/shell/requests';
import { ProjectLabel } from '../sections/ProjectLabel';
import { SelectModal } from './SelectModal';

interface TargetProjectModalProps {
  title: string;
  /** Where it is now. */
  projectId: Id;
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
  onSelect: (targetProjectId: Id) => void;
}

/** The projects into which the user may put a list or a task. */
export const TargetProjectModal = ({
  title,
  projectId,
  isVisible,
  setIsVisible,
  onSelect,
}: TargetProjectModalProps) => {
  const { items } = useSelectors([getFlatItems()]);
  const options = items
    .filter(({ profileType }) => canEditProject(profileType))
    .sort((one, other) => alphabet.compare(one.projectName, other.projectName))
    .map((item) => ({
      value: item.project,
      label: item.projectName,
      renderOption: ({ isSelected }: { isSelected: boolean }) => (
        <ProjectLabel item={item} isSelected={isSelected} />
      ),
    }));
  return (
    <SelectModal
      label={title}
      options={options}
      value={projectId}
      selectModalVisible={isVisible}
      setSelectModalVisible={setIsVisible}
      onOptionSelect={({ value }) => value && onSelect(value)}
    />
  );
};
