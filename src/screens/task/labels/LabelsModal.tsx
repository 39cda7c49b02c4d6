import { StyleSheet } from 'react-native';
import { getTaskProject } from '@/data/store/projects/projects.records';
import { getTaskLabels } from '@/data/store/tasks/taskSelectors.records';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { ModalScreen } from '@/ui/modals/ModalScreen';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { scaling } from '@/ui/theme';
import { useTaskFrame } from '../openTask';
import { getColorRows } from './colorRows';
import { LabelRow } from './LabelRow';

const { moderateScale } = scaling;

interface LabelsModalProps {
  isVisible: boolean;
  onModalClose: () => void;
}

/** Puts labels on the task, and names those of its project. */
export const LabelsModal = ({ isVisible, onModalClose }: LabelsModalProps) => (
  <ModalScreen
    animationType="slide"
    title={t('labelsModal.title')}
    isVisible={isVisible}
    onClose={onModalClose}
    contentStyle={styles.rows}
  >
    <LabelRows />
  </ModalScreen>
);

const LabelRows = () => {
  const { ofTask, load } = useTaskFrame();
  const { projectLabels, labels } = useSelectors([getTaskProject(ofTask.projectId), getTaskLabels(ofTask)]);
  return (
    <WhenLoaded load={load}>
      {getColorRows(projectLabels, labels).map((row, index) => (
        <LabelRow key={row.color} {...row} number={index + 1} />
      ))}
    </WhenLoaded>
  );
};

const styles = StyleSheet.create({
  rows: { flexGrow: 1, gap: moderateScale(8), padding: moderateScale(15) },
});
