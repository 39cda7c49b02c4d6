import { use } from 'react';
import { getCurrentSubscription } from '@/data/store/accounts/organisation.records';
import { useSelectors } from '@/shell/requests';
import {
  type ColorPair,
  CV_UI_COLORS,
  getDefaultColor,
  getSecondaryCustomColor,
  getSecondaryItemColor,
  isLightHexaColor,
  ProjectColorsContext,
  THEME_COLORS,
} from '../theme';

/** The colour that the organisation has chosen, as six digits. */
export const useOrganisationColor = () => {
  const { currentSubscription } = useSelectors([getCurrentSubscription()]);
  return currentSubscription?.customSettings?.color || undefined;
};

/** A project's colour wins over the organisation's, and that one over the build's. */
export const headerColors = (project: ColorPair | null, organisationColor: string | undefined) => {
  if (project)
    return { backgroundColor: project.mainColor, textColor: project.secondaryColor, isCustom: false };
  if (!organisationColor) {
    return { backgroundColor: getDefaultColor(), textColor: CV_UI_COLORS.WHITE, isCustom: false };
  }
  return {
    backgroundColor: `#${organisationColor}`,
    textColor: getSecondaryItemColor(organisationColor),
    isCustom: true,
  };
};

export type HeaderColors = ReturnType<typeof headerColors>;

export const useHeaderColors = () => headerColors(use(ProjectColorsContext), useOrganisationColor());

/** The organisation's colour where texts and glyphs in it stand on white. */
export const colorOnWhite = (organisationColor: string | undefined) => {
  if (!organisationColor) return THEME_COLORS.TEXT_LABEL;
  return isLightHexaColor(organisationColor)
    ? getSecondaryCustomColor(organisationColor, 0.35)
    : `#${organisationColor}`;
};
