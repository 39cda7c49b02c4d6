import { CV_UI_COLORS } from '@/data/model/colors';
import { getCurrentSubscription } from '@/data/store/accounts';
import { useSelectors } from '@/shell/requests';
import {
  getDefaultColor,
  getSecondaryCustomColor,
  getSecondaryItemColor,
  isLightHexaColor,
  THEME_COLORS,
} from '../theme';

/** The colour that the organisation has chosen, as six digits. */
export const useOrganisationColor = () => {
  const { currentSubscription } = useSelectors([getCurrentSubscription()]);
  return currentSubscription?.customSettings?.color || undefined;
};

interface GivenColors {
  mainColor?: string;
  secondaryColor?: string;
}

/** A screen's own colour wins over the organisation's, and that one over the build's. */
export const headerColors = (
  { mainColor, secondaryColor = CV_UI_COLORS.WHITE }: GivenColors,
  organisationColor: string | undefined,
) => {
  if (mainColor) return { backgroundColor: mainColor, textColor: secondaryColor, isCustom: false };
  if (!organisationColor) {
    return { backgroundColor: getDefaultColor(), textColor: secondaryColor, isCustom: false };
  }
  return {
    backgroundColor: `#${organisationColor}`,
    textColor: getSecondaryItemColor(organisationColor),
    isCustom: true,
  };
};

export type HeaderColors = ReturnType<typeof headerColors>;

/** The organisation's colour where texts and glyphs in it stand on white. */
export const colorOnWhite = (organisationColor: string | undefined) => {
  if (!organisationColor) return THEME_COLORS.TEXT_LABEL;
  return isLightHexaColor(organisationColor)
    ? getSecondaryCustomColor(organisationColor, 0.35)
    : `#${organisationColor}`;
};
