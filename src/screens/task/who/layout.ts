import { scaling } from '@/ui/theme';

/** Between the rows of the tab and the edges of the screen. */
export const MARGIN = scaling.moderateScale(15);
