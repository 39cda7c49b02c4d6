import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { archiveProject } from '@/data/store/projects/lifeCycle.records';
import { renameProject, updateProjectType } from '@/data/store/projects/settings.records';
import { t } from '@/i18n';
import { useNavigate } from '@/shell/navigation';
import { useApiData, useModifiers } from '@/shell/requests';
import { homeRoute } from '@/shell/routes';
import { ProjectTypeToggle } from '@/ui/adding/ProjectTypeToggle';
import { ProjectAvatar } from '@/ui/avatars/ProjectAvatar';
import { ThemedButton } from '@/ui/buttons/ThemedButton';
import { EditableField } from '@/ui/forms/EditableField';
import { ConfirmModal } from '@/ui/modals/ConfirmModal';
import { scaling } from '@/ui/theme';
import { ProjectProvidersModal } from './ProjectProvidersModal';
import { ProjectSchedule } from './ProjectSchedule';
import { isAdministrator, ofProject, type SectionProps } from './settingsProject';

const { moderateScale } = scaling;

export const ProjectInformationsSection = ({ project }: SectionProps) => {
  const { run, isConnected } = useApiData({ modifiers: [renameProject, updateProjectType] });
  const [isSynchronising, setIsSynchronising] = useState(false);
  const mayChange = isAdministrator(project);

  const rename = (editedProjectName: string) =>
    editedProjectName.trim() ? run('renameProject', { ...ofProject(project), editedProjectName }) : undefined;

  return (
    <>
      <EditableField
        label={t('addModal.addProjectPlaceholder')}
        value={project.name}
        keptAs={`name of project ${project.id}`}
        editable={mayChange && isConnected}
        width="100%"
        marginBottom={5}
        handleValidation={rename}
      />
      <View style={styles.avatar}>
        <ProjectAvatar
          project={{ ...project, color: project.projectColor }}
          dimension={120}
          shouldChangeBorderColor
        />
      </View>
      <ProjectTypeToggle
        isPro={!!project.isPro}
        isEditable={mayChange}
        hasConfirmDialog
        handleProjectTypeChange={(isPro) => run('updateProjectType', { ...ofProject(project), isPro })}
      />
      <ProjectSchedule project={project} />
      <View style={styles.buttons}>
        {mayChange && <ArchiveButton project={project} />}
        <ThemedButton
          title={t('projectSettings.exportBtnLabel')}
          iconDef="cloud-upload"
          style={styles.button}
          onPress={() => setIsSynchronising(true)}
        />
      </View>
      <ProjectProvidersModal
        projectId={project.id}
        isVisible={isSynchronising}
        closeModal={() => setIsSynchronising(false)}
      />
    </>
  );
};

const ArchiveButton = ({ project }: SectionProps) => {
  const navigate = useNavigate();
  const { run } = useModifiers([archiveProject]);
  const [isAsking, setIsAsking] = useState(false);
  const isConfirmed = useRef(false);

  const confirm = () => {
    // The question can still be pressed while it slides away.
    if (isAsking) isConfirmed.current = true;
    setIsAsking(false);
  };
  const archiveIfConfirmed = () => {
    if (!isConfirmed.current) return;
    isConfirmed.current = false;
    navigate(homeRoute.getPathname(), { replace: true });
    run('archiveProject', ofProject(project));
  };

  return (
    <>
      <ThemedButton
        title={t('projectSettings.archiveBtnLabel')}
        iconDef="archive"
        style={styles.button}
        onPress={() => setIsAsking(true)}
      />
      <ConfirmModal
        isVisible={isAsking}
        setModalVisible={() => setIsAsking(false)}
        confirmLabel={t('confirmArchiveProjectModal.infoLabel')}
        callbackAction={confirm}
        onClosed={archiveIfConfirmed}
      />
    </>
  );
};

const styles = StyleSheet.create({
  avatar: { alignItems: 'center' },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: moderateScale(10),
    marginTop: moderateScale(10),
  },
  // No fixed basis: the row wraps before a title is cut.
  button: { flexGrow: 1, minWidth: moderateScale(100) },
});
