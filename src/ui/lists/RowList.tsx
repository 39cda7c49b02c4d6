import { type ReactNode, type Ref, useImperativeHandle } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { KnownRow } from './rowWindow';
import { type RowWindowOptions, useRowWindow } from './useRowWindow';
import { useSteps } from './useSteps';

export interface RowListHandle {
  /** Brings a row to the top. Answers whether the list has it. */
  showRow: (key: string) => boolean;
}

interface RowListProps<Row>
  extends Pick<RowWindowOptions<Row>, 'opensOn' | 'keptAs' | 'onTopRow' | 'firstHeight' | 'hasCostlyRows'> {
  /** They keep their identity while nothing changes. */
  rows: readonly Row[];
  renderRow: (row: Row) => ReactNode;
  footer?: ReactNode;
  /** Where even a screenful of rows is too much for one step: how much of the list is newly drawn at a time. */
  heightPerStep?: number;
  ref?: Ref<RowListHandle>;
}

/** A long list that opens on any row and grows at both ends, or anywhere else, without a jump. */
export const RowList = <Row extends KnownRow>({
  rows,
  renderRow,
  footer,
  heightPerStep = Number.POSITIVE_INFINITY,
  ref,
  ...options
}: RowListProps<Row>) => {
  const {
    drawn: wanted,
    total,
    placeOf,
    jumpTo,
    scrollProps,
  } = useRowWindow(rows, {
    ...options,
    keepsPlace: true,
    drawsBehind: true,
  });
  const drawn = useSteps(wanted, heightPerStep);
  useImperativeHandle(ref, () => ({
    showRow: (key) => {
      const place = placeOf(key);
      if (place !== undefined) jumpTo(place);
      return place !== undefined;
    },
  }));
  return (
    // The list takes the focus before its rows do, which would scroll it.
    <ScrollView {...scrollProps} tabIndex={0} keyboardShouldPersistTaps="handled">
      <View style={{ height: total }}>
        {drawn.map(({ row, top }) => (
          <View key={row.key} style={[styles.row, { top, height: row.height }]}>
            {renderRow(row)}
          </View>
        ))}
      </View>
      {footer}
    </ScrollView>
  );
};

const styles = StyleSheet.create({ row: { position: 'absolute', left: 0, right: 0 } });
