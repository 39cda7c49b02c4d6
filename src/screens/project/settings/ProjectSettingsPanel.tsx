import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@/data/model/server';
import { getProject } from '@/data/store/projects/projects.records';
import { t } from '@/i18n';
import { useSelectors } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { CollapsibleSection } from '@/ui/sections/CollapsibleSection';
import { SECTION_MARGIN } from '@/ui/sections/sectionStyles';
import { fontFamilies, fontSizes, scaling } from '@/ui/theme';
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
    <>
      <Text role="heading" style={styles.title}>
        {t('header.settingsLabel')}
      </Text>
      <Section title={t('projectSettings.projectNameLabel')}>
        <ProjectInformationsSection project={project} />
      </Section>
      <Section title={t('projectSettings.displaySettingsLabel')}>
        <DisplayOptionsSection project={project} />
      </Section>
      <Section title={t('projectSettings.newTaskDefaultLabel')}>
        <NewTaskDefaultSection project={project} />
      </Section>
      <Section title={t('projectSettings.projectMembersLabel')}>
        <ProjectMembersSection project={project} />
      </Section>
    </>
  );
};

const Section = ({ title, children }: { title: string; children: ReactNode }) => {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <CollapsibleSection
      title={title}
      isOpen={isOpen}
      onPress={() => setIsOpen(!isOpen)}
      content={<View style={styles.content}>{children}</View>}
    />
  );
};

const styles = StyleSheet.create({
  title: {
    marginTop: moderateScale(16),
    marginLeft: moderateScale(20),
    fontFamily: fontFamilies.MAIN_BOLD,
    fontSize: fontSizes.XLX,
  },
  content: { gap: moderateScale(20), paddingHorizontal: SECTION_MARGIN, paddingBottom: SECTION_MARGIN },
});
