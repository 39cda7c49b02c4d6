import { type ReactNode, type Ref, useDeferredValue, useImperativeHandle } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsKeyboardOpen } from '@/platform/keyboard';
import { Coverable } from '@/ui/basics/Coverable';
import { ScrollView } from '@/ui/basics/ScrollView';
import { PageDots } from './PageDots';
import { usePaging } from './usePaging';

export interface SwiperHandle {
  /** The page that fills most of the window, also while it moves. */
  nearest: number;
  /** Shows the page of this index, unless the user is moving the pages. */
  scrollBy: (index: number, animated?: boolean) => void;
}

interface SwiperProps {
  ref?: Ref<SwiperHandle>;
  /** One key a page. */
  data: readonly string[];
  /** The page that is shown first. Later changes count for nothing. */
  initialIndex?: number;
  /** Called whenever the pages come to rest, even where they were before. */
  onIndexChanged?: (index: number) => void;
  renderItem: (page: { item: string; index: number; isShown: boolean }) => ReactNode;
}

/** The pages beside the one in sight wait until it stands. */
const InTurn = ({ isInSight, children }: { isInSight: boolean; children: ReactNode }) =>
  (useDeferredValue(true, isInSight) || isInSight) && children;

/** Pages side by side. Only the one on the screen and its neighbours are drawn. */
export const Swiper = ({ ref, data, initialIndex = 0, onIndexChanged, renderItem }: SwiperProps) => {
  const { width, nearest, shown, scrollBy, scrollViewProps } = usePaging({
    data,
    initialIndex,
    onIndexChanged,
  });
  useImperativeHandle(ref, () => ({ nearest, scrollBy }));
  const isTyping = useIsKeyboardOpen();
  return (
    <View style={styles.carousel}>
      <ScrollView
        {...scrollViewProps}
        horizontal
        pagingEnabled
        directionalLockEnabled
        scrollEnabled={data.length > 1}
        showsHorizontalScrollIndicator={false}
      >
        {data.map((item, index) => (
          <Coverable
            key={item}
            isCovered={index !== nearest}
            style={[styles.page, { minWidth: width, width }]}
          >
            {Math.abs(index - nearest) <= 1 && (
              <InTurn isInSight={index === nearest}>
                {renderItem({ item, index, isShown: index === shown })}
              </InTurn>
            )}
          </Coverable>
        ))}
      </ScrollView>
      {!isTyping && <PageDots count={data.length} current={nearest} onPress={scrollBy} />}
    </View>
  );
};

const styles = StyleSheet.create({
  carousel: { flex: 1 },
  // As high as the carousel, however long its content: pages scroll by themselves.
  page: { flexGrow: 1, flexShrink: 1 },
});
