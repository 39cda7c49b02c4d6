import { useRef, useState } from 'react';
import type { ScrollViewProps } from 'react-native';
import { useKept } from '@/shell/keptPlaces';

type List =
  | { scrollTo(to: { y: number; animated: boolean }): void }
  | { scrollToOffset(to: { offset: number; animated: boolean }): void };

/** Brings a `ScrollView` or a `FlatList` back to where the user left it. Another name needs another view. */
export const useKeptScroll = (name: string) => {
  const offset = useKept(name, () => 0);
  const [firstOffset] = useState(offset.current);
  const list = useRef<List>(null);
  /** Its rows may come one after the other: it goes after its place until it is there or the user takes over. */
  const isReturning = useRef(firstOffset > 0);

  const goBack = () => {
    if (!isReturning.current || !list.current) return;
    if ('scrollTo' in list.current) list.current.scrollTo({ y: firstOffset, animated: false });
    else list.current.scrollToOffset({ offset: firstOffset, animated: false });
  };
  const [ref] = useState(() => (view: List | null) => {
    list.current = view;
    goBack();
  });
  const onScroll: ScrollViewProps['onScroll'] = ({ nativeEvent }) => {
    // Browsers tell of the end of a scroll a moment later, when a list that has gone since is at 0.
    if (!list.current) return;
    offset.current = Math.max(0, nativeEvent.contentOffset.y);
    if (offset.current > firstOffset - 1) isReturning.current = false;
  };
  const onTouchStart = () => {
    isReturning.current = false;
  };
  return {
    firstOffset,
    scrollProps: { ref, onScroll, onTouchStart, onContentSizeChange: goBack, scrollEventThrottle: 50 },
  };
};
