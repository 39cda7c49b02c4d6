import { StyleSheet, View } from 'react-native';
import type { Id } from '@/data/model/server';
import { getProject } from '@/data/store/projects/projects.records';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { Section } from '@/ui/sections/Section';
import { SECTION_MARGIN } from '@/ui/sections/sectionStyles';
import { fontFamilies, fontSizes, layoutSizes, scaling } from '@/ui/theme';
import { DisplayOptionsSection } from './DisplayOptionsSection';
import { NewTaskDefaultSection } from './NewTaskDefaultSection';
import { ProjectInformationsSection } from './ProjectInformationsSection';
import { ProjectMembersSection } from './ProjectMembersSection';

const { moderateScale } = scaling;

/** Every member may open it; each control knows who may use it. */
export const ProjectSettingsPanel = ({ projectId }: { projectId: Id }) => {
  const { project } = useSelectors([getProject(projectId)]);
  if (!project) return null;
  return (
    <View style={styles.panel}>
      <Text role="heading" style={styles.title}>
        {t('header.settingsLabel')}
      </Text>
      <Section title={t('projectSettings.projectNameLabel')} contentStyle={styles.content}>
        <ProjectInformationsSection project={project} />
      </Section>
      <Section title={t('projectSettings.displaySettingsLabel')} contentStyle={styles.content}>
        <DisplayOptionsSection project={project} />
      </Section>
      <Section title={t('projectSettings.newTaskDefaultLabel')} contentStyle={styles.content}>
        <NewTaskDefaultSection project={project} />
      </Section>
      <Section title={t('projectSettings.projectMembersLabel')} contentStyle={styles.content}>
        <ProjectMembersSection project={project} />
      </Section>
    </View>
  );
};

const styles = StyleSheet.create({
  // The last member can be scrolled clear of the message that tells of an invitation.
  panel: { paddingBottom: layoutSizes.BACK_END_UNAVAILABLE_GLOBAL_MESSAGE_HEIGHT },
  title: {
    marginTop: moderateScale(16),
    marginLeft: moderateScale(20),
    fontFamily: fontFamilies.MAIN_BOLD,
    fontSize: fontSizes.XLX,
  },
  content: { gap: moderateScale(20), paddingHorizontal: SECTION_MARGIN, paddingBottom: SECTION_MARGIN },
});
