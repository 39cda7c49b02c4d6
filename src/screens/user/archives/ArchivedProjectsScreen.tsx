import { StyleSheet } from 'react-native';
import { fetchArchivedProjects } from '@/data/store/projects/projectFetchers.records';
import { getArchivedProjects } from '@/data/store/projects/projects.records';
import { t } from '@/i18n';
import { useApiData } from '@/shell/requests';
import { FlatList } from '@/ui/basics/FlatList';
import { BackLayout } from '@/ui/header/BackLayout';
import { EmptyState } from '@/ui/pages/EmptyState';
import { WhenLoaded } from '@/ui/pages/WhenLoaded';
import { ArchivedProjectRow } from './ArchivedProjectRow';

export const ArchivedProjectsScreen = () => {
  const { data, load } = useApiData({
    selectors: [getArchivedProjects()],
    fetchers: [fetchArchivedProjects()],
  });
  return (
    <BackLayout title={t('userScreen.archivedProjectsLabel')}>
      <WhenLoaded load={load}>
        <FlatList
          data={data.archivedProjects}
          initialNumToRender={20}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={styles.list}
          renderItem={({ item, index }) => <ArchivedProjectRow project={item} isStriped={index % 2 === 0} />}
          ListEmptyComponent={
            <EmptyState icon="archive" title={t('userScreen.archivedProjects.noArchivedProjectLabel')} />
          }
        />
      </WhenLoaded>
    </BackLayout>
  );
};

const styles = StyleSheet.create({ list: { flexGrow: 1 } });
