import { useState } from 'react';
import type { Id } from '@/data/model/server';
import { t } from '@/i18n';
import { ModalWindow } from '../modals/ModalWindow';
import { MODAL_MODE, type ModalMode } from './modes';
import { ProjectForm } from './ProjectForm';
import { TaskForm } from './TaskForm';
import { TasklistForm } from './TasklistForm';
import { useDraft } from './useDraft';

interface AddModalProps {
  isVisible: boolean;
  setModalVisible: (isVisible: boolean) => void;
  modalMode: ModalMode;
  /** Where a task or a list is added. */
  currentProjectId?: Id;
  /** The home adds tasks to projects that may not be loaded. */
  isHomeAddTask?: boolean;
  /** The place of the list that is on the screen. */
  activeTasklist?: number;
  handleAddTask?: (name: string, tasklistId: Id, projectId: Id) => Promise<unknown>;
  handleAddTasklist?: (name: string) => Promise<unknown>;
  /** The colour comes without its "#". */
  handleAddProject?: (name: string, isPro: boolean, color: string) => Promise<unknown>;
}

/** Asks for what a new task, list or project needs. What is done with it is up to the owner. */
export const AddModal = ({
  isVisible,
  setModalVisible,
  modalMode,
  currentProjectId,
  isHomeAddTask = false,
  activeTasklist,
  handleAddTask,
  handleAddTasklist,
  handleAddProject,
}: AddModalProps) => {
  const { draft, onShow } = useDraft(`${modalMode} ${currentProjectId}`, isVisible, setModalVisible);
  const [isPro, setIsPro] = useState(true);

  const renderForm = () => {
    if (modalMode === MODAL_MODE.PROJECT) {
      return <ProjectForm draft={draft} isPro={isPro} setIsPro={setIsPro} onAdd={handleAddProject} />;
    }
    if (!currentProjectId) return null;
    if (modalMode === MODAL_MODE.TASK_LIST) {
      return <TasklistForm draft={draft} projectId={currentProjectId} onAdd={handleAddTasklist} />;
    }
    return (
      <TaskForm
        key={currentProjectId}
        draft={draft}
        projectId={currentProjectId}
        activeTasklist={activeTasklist}
        loadsTasklists={isHomeAddTask}
        onAdd={handleAddTask}
      />
    );
  };

  return (
    <ModalWindow
      animationType="slide"
      aria-label={t('accessibility.addLabel')}
      isVisible={isVisible}
      onRequestClose={() => setModalVisible(false)}
      onShow={onShow}
    >
      {renderForm()}
    </ModalWindow>
  );
};
