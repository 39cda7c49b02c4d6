import {
  type ReactNode,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  useWindowDimensions,
  View,
} from 'react-native';
import { PageDots } from './PageDots';

/** Scrolling has ended when it has told nothing for so long. Browsers don't say it in any other way. */
const SETTLE_DELAY = 150;

export interface SwiperHandle {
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

/** Pages side by side, as wide as the window. Only the one on the screen and its neighbours are drawn. */
export const Swiper = ({ ref, data, initialIndex = 0, onIndexChanged, renderItem }: SwiperProps) => {
  const { width } = useWindowDimensions();
  const pages = useRef<ScrollViewInstance>(null);
  const [firstOffset] = useState({ x: initialIndex * width, y: 0 });
  /** The page that fills most of the window, also while it moves. */
  const [nearest, setNearest] = useState(initialIndex);
  const [shown, setShown] = useState(initialIndex);
  const isDragged = useRef(false);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** A page that was asked for before it was there. */
  const awaited = useRef<number>(undefined);
  const last = data.length - 1;

  const settleAt = (index: number) => {
    clearTimeout(settling.current);
    const page = Math.max(0, Math.min(index, last));
    setNearest(page);
    setShown(page);
    onIndexChanged?.(page);
  };
  const pageOf = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
    Math.round(nativeEvent.contentOffset.x / width);
  const settleSoon = (index: number) => {
    clearTimeout(settling.current);
    settling.current = setTimeout(() => !isDragged.current && settleAt(index), SETTLE_DELAY);
  };
  const scrollTo = (index: number, animated: boolean) =>
    pages.current?.scrollTo({ x: index * width, animated });

  const scrollBy = (index: number, animated = true) => {
    if (isDragged.current) return;
    if (index > last) awaited.current = index;
    else scrollTo(index, animated);
  };
  useImperativeHandle(ref, () => ({ scrollBy }));

  const followPages = useEffectEvent(() => {
    if (awaited.current !== undefined && awaited.current <= last) {
      scrollTo(awaited.current, true);
      awaited.current = undefined;
    }
    if (shown > last) {
      scrollTo(last, false);
      settleAt(last);
    }
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: for each change of the number of pages
  useEffect(() => followPages(), [last]);

  // Before the first paint in a browser, which knows no first offset, and after the phone was turned.
  const stay = useEffectEvent(() => scrollTo(shown, false));
  // biome-ignore lint/correctness/useExhaustiveDependencies: for each change of the width
  useLayoutEffect(() => stay(), [width]);
  useEffect(() => () => clearTimeout(settling.current), []);

  return (
    <View style={styles.carousel}>
      <ScrollView
        ref={pages}
        horizontal
        pagingEnabled
        directionalLockEnabled
        scrollEnabled={last > 0}
        scrollsToTop={false}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentOffset={firstOffset}
        scrollEventThrottle={100}
        onScroll={(event) => {
          const page = pageOf(event);
          setNearest(page);
          settleSoon(page);
        }}
        onScrollBeginDrag={() => {
          isDragged.current = true;
        }}
        onScrollEndDrag={(event) => {
          isDragged.current = false;
          settleSoon(pageOf(event));
        }}
        onMomentumScrollEnd={(event) => settleAt(pageOf(event))}
      >
        {data.map((item, index) => (
          <View key={item} aria-hidden={index !== shown} style={[styles.page, { minWidth: width, width }]}>
            {Math.abs(index - nearest) <= 1 && renderItem({ item, index, isShown: index === shown })}
          </View>
        ))}
      </ScrollView>
      <PageDots count={data.length} current={Math.min(nearest, last)} onPress={scrollBy} />
    </View>
  );
};

const styles = StyleSheet.create({
  carousel: { flex: 1 },
  // As high as the carousel, however long its content: pages scroll by themselves.
  page: { flexGrow: 1, flexShrink: 1 },
});
