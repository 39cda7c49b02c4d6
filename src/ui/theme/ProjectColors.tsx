import { type ReactNode, use, useMemo } from 'react';
import { defineContext } from '@/data/manager/contexts';
import { CV_UI_COLORS } from '@/data/model/colors';
import { getPrimaryColor, getSecondaryItemColor } from './itemColors';

export interface ColorPair {
  mainColor: string;
  /** Of what is written on the main colour. */
  secondaryColor: string;
}

const OUTSIDE_OF_PROJECTS: ColorPair = {
  mainColor: CV_UI_COLORS.EMPHASIS,
  secondaryColor: CV_UI_COLORS.WHITE,
};

export const ProjectColorsContext = defineContext<ColorPair | null>(null);

interface ProjectColorsProps {
  /** As projects and items keep it: six digits. */
  color: string | undefined;
  children: ReactNode;
}

/** Gives the colours of a project to all that is drawn below it, headers and windows included. */
export const ProjectColors = ({ color, children }: ProjectColorsProps) => {
  const digits = color || CV_UI_COLORS.PROJECT_DEFAULT_COLOR.slice(1);
  const colors = useMemo(
    () => ({ mainColor: getPrimaryColor(digits), secondaryColor: getSecondaryItemColor(digits) }),
    [digits],
  );
  return <ProjectColorsContext value={colors}>{children}</ProjectColorsContext>;
};

/** The colours of the project around the view, else those of the client. */
export const useProjectColors = () => use(ProjectColorsContext) ?? OUTSIDE_OF_PROJECTS;
