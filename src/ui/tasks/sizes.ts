import { layoutSizes, scaling } from '@/ui/theme';

const { TASK_HEIGHT, EXTENDED_TASK_HEIGHT, COMPLETED_TASK_HEIGHT } = layoutSizes;

/** Between two cards, and beside them. */
export const TASK_MARGIN = scaling.moderateScale(10);

export const CARD_RADIUS = scaling.moderateScale(3);

/** Of cards with their margins, as lists count them. */
export const ROW_HEIGHT = TASK_HEIGHT + TASK_MARGIN;
export const EXTENDED_ROW_HEIGHT = EXTENDED_TASK_HEIGHT + TASK_MARGIN;
export const COMPLETED_ROW_HEIGHT = COMPLETED_TASK_HEIGHT + TASK_MARGIN;
