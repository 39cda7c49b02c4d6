import { CV_UI_COLORS } from '@/data/model/colors';
import { getEnvVariable } from '@/shell/settings';

/** The header's colour tells which kind of build it is. */
export const getDefaultColor = () => {
  // Some of the colours begin with a blank, which phones can't read.
  if (getEnvVariable('IS_DEV') === 'true') return CV_UI_COLORS.GREY_BLUE.trim();
  if (getEnvVariable('IS_STAGING') === 'true') return CV_UI_COLORS.PURPLE.trim();
  return CV_UI_COLORS.EMPHASIS;
};
