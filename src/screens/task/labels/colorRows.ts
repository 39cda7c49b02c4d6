import type { Label } from '@/data/model';
import type { Color, Id } from '@/data/model/server';
import { LABEL_COLORS } from '@/ui/theme';

export interface ColorRow {
  color: Color;
  /** Of the project's label in this colour. */
  id?: Id;
  name: string;
  /** Of the label in this colour that the task carries, which need not be the same. */
  carriedId?: Id;
}

/** One row for each colour of the palette, whether the project has a label in it or not. */
export const getColorRows = (ofProject: readonly Label[], ofTask: readonly Label[]) =>
  LABEL_COLORS.map((color): ColorRow => {
    const label = ofProject.findLast((candidate) => candidate.color === color);
    const carried = ofTask.filter((candidate) => candidate.color === color);
    const carriedId = (carried.find(({ id }) => id === label?.id) ?? carried[0])?.id;
    return { color, id: label?.id, name: label?.name ?? '', carriedId };
  });
