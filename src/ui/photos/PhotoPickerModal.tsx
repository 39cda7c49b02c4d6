import { Linking, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import type { Photo, PhotoLibrary } from '@/platform/photos';
import { logError } from '@/shell/logError';
import { Announced } from '../basics/Announced';
import { FlatList } from '../basics/FlatList';
import { ThemedButton } from '../buttons/ThemedButton';
import { ModalScreen } from '../modals/ModalScreen';
import { EmptyState } from '../pages/EmptyState';
import { TryAgain } from '../pages/TryAgain';
import { fontSizes, layoutSizes, scaling } from '../theme';
import { usePhotoGrid } from './photoGrid';
import { AddPhotosTile, PhotoSkeletonTile, PhotoTile } from './tiles';
import { usePhotos } from './usePhotos';

const { moderateScale } = scaling;

interface PhotoLibraryGridProps {
  library: PhotoLibrary;
  /** The owner closes the window. */
  onSelectImage: (photo: Photo) => void;
}

const NoAccess = () => (
  <View style={styles.notice}>
    <Announced style={styles.reason}>{t('photoPicker.allowInSettings')}</Announced>
    <ThemedButton
      title={t('photoPicker.openSettings')}
      onPress={() => Linking.openSettings().catch(logError)}
    />
  </View>
);

const Skeleton = () => {
  const { columns, skeletonSize } = usePhotoGrid();
  return (
    <View role="progressbar" aria-label={t('accessibility.loadingLabel')} style={styles.skeleton}>
      <FlatList
        key={columns}
        data={Array.from({ length: skeletonSize }, (_, index) => 100 * index)}
        numColumns={columns}
        scrollEnabled={false}
        keyExtractor={String}
        contentContainerStyle={styles.grid}
        renderItem={({ item }) => <PhotoSkeletonTile delay={item} />}
      />
    </View>
  );
};

const PhotoLibraryGrid = ({ library, onSelectImage }: PhotoLibraryGridProps) => {
  const { columns, pageSize } = usePhotoGrid();
  const { status, photos, isLimited, reload, loadMore } = usePhotos(library, pageSize);
  if (status === 'loading') return <Skeleton />;
  if (status === 'denied') return <NoAccess />;
  if (status === 'failed') return <TryAgain onPress={reload} />;
  return (
    <FlatList
      // A list can't change its number of columns.
      key={columns}
      data={isLimited ? [...photos, 'add' as const] : photos}
      numColumns={columns}
      keyExtractor={(_, index) => String(index)}
      contentContainerStyle={styles.grid}
      onEndReached={loadMore}
      onEndReachedThreshold={0.3}
      ListEmptyComponent={<EmptyState icon="photo-library" title={t('photoPicker.noPhotos')} />}
      renderItem={({ item, index }) =>
        item === 'add' ? (
          <AddPhotosTile onPress={() => library.editSelection().catch(logError)} />
        ) : (
          <PhotoTile imageUri={item.uri} number={index + 1} onPress={() => onSelectImage(item)} />
        )
      }
    />
  );
};

interface PhotoPickerModalProps extends PhotoLibraryGridProps {
  title: string;
  isVisible: boolean;
  setIsVisible: (isVisible: boolean) => void;
  onClosed?: () => void;
}

/** The photos of the device on the whole screen. Each opening asks for them anew. */
export const PhotoPickerModal = ({
  library,
  onSelectImage,
  setIsVisible,
  ...window
}: PhotoPickerModalProps) => (
  <ModalScreen {...window} closeIcon="arrow-back" scrolls={false} onClose={() => setIsVisible(false)}>
    <PhotoLibraryGrid library={library} onSelectImage={onSelectImage} />
  </ModalScreen>
);

const styles = StyleSheet.create({
  grid: { flexGrow: 1, padding: layoutSizes.GRID_PROJECT_MARGIN, paddingBottom: moderateScale(50) },
  skeleton: { flex: 1 },
  notice: { flex: 1, justifyContent: 'center', gap: moderateScale(20), padding: moderateScale(25) },
  reason: { fontSize: fontSizes.XLX, textAlign: 'center' },
});
