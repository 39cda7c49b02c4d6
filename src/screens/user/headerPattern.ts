import { getSecondaryCustomColor, getSecondaryItemColor, isLightHexaColor, THEME_COLORS } from '@/ui/theme';

const DEFAULT_COLORS = { outline: 'hsl(180, 63%, 50%)', fill: 'hsl(180, 51%, 71%)', hasTopLine: false };

/** The tiles stay apart from the bar above them, which has the colour of the workspace. */
export const patternColors = (workspaceColor: string | undefined) => {
  if (!workspaceColor) return DEFAULT_COLORS;
  const own = `#${workspaceColor}`;
  const other = getSecondaryCustomColor(workspaceColor);
  return isLightHexaColor(workspaceColor)
    ? { outline: other, fill: own, hasTopLine: true }
    : { outline: own, fill: other, hasTopLine: false };
};

/** The tiles are lighter than the bar, whose white can't always be read on them. */
export const nameColor = (workspaceColor: string | undefined) =>
  workspaceColor ? getSecondaryItemColor(patternColors(workspaceColor).fill) : THEME_COLORS.TEXT_NORMAL;

const RADIUS = 20;
const corners = [0, 1, 2, 3, 4, 5].map((corner) => (corner * Math.PI) / 3);

const hexagonAround = (x: number, y: number) =>
  `M${corners.map((angle) => `${x + RADIUS * Math.sin(angle)},${y + RADIUS * Math.cos(angle)}`).join('L')}Z`;

const width = 2 * RADIUS * Math.sin(Math.PI / 3);
const height = 3 * RADIUS;

/** A grid of hexagons comes of repeating it. */
export const tile = {
  width,
  height,
  path: [
    hexagonAround(0, 0),
    hexagonAround(width, 0),
    hexagonAround(width / 2, height / 2),
    hexagonAround(0, height),
    hexagonAround(width, height),
  ].join(''),
};
