import { type ReactNode, startTransition, useMemo, useState } from 'react';
import { type LayoutChangeEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Id } from '@/data/model/server';
import { ScrollView } from '@/ui/basics/ScrollView';
import { DrawnRows } from '@/ui/lists/DrawnRows';
import { useRowWindow } from '@/ui/lists/useRowWindow';

interface MeasuredListProps {
  ids: readonly Id[];
  renderRow: (id: Id) => ReactNode;
  /** Counts for a row until it has been drawn. */
  usualHeight: number;
  /** Counts for the header until it is measured. */
  usualHeaderHeight: number;
  header: ReactNode;
  footer: ReactNode;
  contentStyle: StyleProp<ViewStyle>;
}

/**
 * A long list of rows that are as high as their texts, in place of a `FlatList`: with rows as costly as comments, that
 * blocks a slow phone twice as long, and its footer is in reach only once all rows have been measured.
 */
export const MeasuredList = ({
  ids,
  renderRow,
  usualHeight,
  usualHeaderHeight,
  header,
  footer,
  contentStyle,
}: MeasuredListProps) => {
  const [above, setAbove] = useState(usualHeaderHeight);
  const [heights, setHeights] = useState<ReadonlyMap<Id, number>>(new Map());
  const rows = useMemo(
    () => ids.map((key) => ({ key, height: heights.get(key) ?? usualHeight })),
    [ids, heights, usualHeight],
  );
  const { drawn, total, scrollProps } = useRowWindow(rows, {
    above,
    drawsBehind: true,
    keepsPlace: true,
    heightPerStep: usualHeight,
  });

  const measure = (id: Id, { nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    // While it is hidden, it has no height.
    if (height === 0 || height === heights.get(id)) return;
    // Drawn at once, the rows and the shift that follows would be one long step in the middle of a fling.
    startTransition(() => setHeights((known) => new Map(known).set(id, height)));
  };

  return (
    <ScrollView {...scrollProps} showsVerticalScrollIndicator={false} contentContainerStyle={contentStyle}>
      <View onLayout={({ nativeEvent }) => setAbove(nativeEvent.layout.height)}>{header}</View>
      <DrawnRows rows={rows} drawn={drawn} style={{ height: total }}>
        {drawn.map(({ row: { key }, top }) => (
          <View
            key={key}
            collapsable={false}
            style={[styles.row, { top }, !heights.has(key) && styles.unmeasured]}
            onLayout={(event) => measure(key, event)}
          >
            {renderRow(key)}
          </View>
        ))}
      </DrawnRows>
      {footer}
    </ScrollView>
  );
};

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 0, right: 0 },
  // It may still lie over its neighbour.
  unmeasured: { opacity: 0 },
});
