import { Component, createRef } from 'react';
import { View, type ViewInstance, type ViewProps } from 'react-native';
import { catchFocus, holdsFocus } from '@/platform/focus';

interface DrawnRowsProps extends ViewProps {
  rows: readonly unknown[];
  /** Those that are its children. */
  drawn: readonly { row: { key: string } }[];
}

/**
 * Holds the rows of a list. When the one with the focus goes, that passes to the row in its place, else to the one
 * above. Only a class is asked before the screen changes.
 */
export class DrawnRows extends Component<DrawnRowsProps> {
  private readonly view = createRef<ViewInstance>();

  private getRowViews() {
    return [...(this.view.current?.children ?? [])] as ViewInstance[];
  }

  override getSnapshotBeforeUpdate(before: DrawnRowsProps) {
    return before.rows === this.props.rows ? -1 : this.getRowViews().findIndex(holdsFocus);
  }

  override componentDidUpdate(before: DrawnRowsProps, _: unknown, focused: number) {
    if (focused < 0 || holdsFocus(this.view.current!)) return;
    const above = new Set(before.drawn.slice(0, focused).map(({ row }) => row.key));
    const place = this.props.drawn.findLastIndex(({ row }) => above.has(row.key)) + 1;
    const views = this.getRowViews();
    catchFocus(...views.slice(place), ...views.slice(0, place).reverse());
  }

  override render() {
    const { rows, drawn, ...props } = this.props;
    return <View ref={this.view} {...props} />;
  }
}
