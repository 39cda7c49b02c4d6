import { StyleSheet, View } from 'react-native';
import type { Id } from '@/data/model/server';
import { getProject } from '@/data/store/projects/projects.records';
import { moveTasklist } from '@/data/store/projects/tasklists.records';
import { getTasklists } from '@/data/store/projects/todo.records';
import { t } from '@/i18n';
import { bottomInset } from '@/platform/insets';
import { useModifiers, useSelectors } from '@/shell/requests';
import { Text } from '@/ui/basics/Text';
import { fontFamilies, fontSizes, STATUS_BAR_ROOM, THEME_COLORS } from '@/ui/theme';
import type { Move } from './dragging';
import { SortableList } from './SortableList';
import { SORTABLE_ROW_HEIGHT, SortableRow } from './SortableRow';

interface OrdinateTasklistPanelProps {
  projectId: Id;
  /** The list that the user comes from. */
  tasklistId: Id;
}

/** The lists of a project, to be dragged into another order. */
export const OrdinateTasklistPanel = (props: OrdinateTasklistPanelProps) => {
  const { projectId, tasklistId } = props;
  const { project, tasklists } = useSelectors([getProject(projectId), getTasklists(projectId)]);
  const { run } = useModifiers([moveTasklist]);
  const names = new Map(tasklists.map(({ id, name }) => [id, name]));

  const move = ({ id, to }: Move & { id: Id }) => {
    const param = { projectId, tasklist: { tasklist: { id } }, targetTasklist: { position: to } };
    run('moveTasklist', param);
  };

  return (
    <View style={styles.panel}>
      <Text role="heading" maxFontSizeMultiplier={1.5} style={styles.title}>
        {t('ordinateTasklistPanel.titleLabel')}
      </Text>
      <Text style={styles.project}>
        {t('ordinateTasklistPanel.projectLabel')}
        <Text style={styles.projectName}>{project?.name}</Text>
      </Text>
      <Text style={styles.hint}>{t('ordinateTasklistPanel.indicationLabel')}</Text>
      <SortableList
        ids={project?.tasklistsIds ?? []}
        rowHeight={SORTABLE_ROW_HEIGHT}
        onRowMoved={move}
        renderRow={(id, sorting) => (
          <SortableRow name={names.get(id) ?? ''} isHighlighted={id === tasklistId} sorting={sorting} />
        )}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  panel: {
    flex: 1,
    paddingTop: 30 + STATUS_BAR_ROOM,
    paddingBottom: bottomInset,
  },
  title: {
    marginHorizontal: 10,
    fontFamily: fontFamilies.MAIN_BOLD,
    fontSize: fontSizes.XXL,
    color: THEME_COLORS.VERY_DARK_BLUE,
    textAlign: 'center',
  },
  project: { marginHorizontal: 5, fontSize: fontSizes.XL, textAlign: 'center' },
  projectName: { fontFamily: fontFamilies.MAIN_ITALIC },
  hint: {
    marginTop: 20,
    marginBottom: 20,
    marginHorizontal: 5,
    fontSize: fontSizes.LXXL,
    color: THEME_COLORS.TEXT_MUTED,
    textAlign: 'center',
  },
});
