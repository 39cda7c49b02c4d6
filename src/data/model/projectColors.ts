import { CV_UI_COLORS, PRESET_PRIMARY_COLORS } from './colors';

const { WHITE, GREY_30 } = CV_UI_COLORS;

interface ProjectColor {
  NAME: string;
  PRIMARY: string;
  PRIMARY_DARK: string;
  /** Texts and icons on the primary colour. */
  SECONDARY: string;
  SECONDARY_ICON: string;
  /** Hue, saturation and lightness of a transparent variant. */
  SOFT_BASE?: string;
}

const preset = (
  NAME: string,
  PRIMARY: string,
  PRIMARY_DARK: string,
  SECONDARY: string,
  SECONDARY_ICON: string,
): ProjectColor => ({ NAME, PRIMARY, PRIMARY_DARK, SECONDARY, SECONDARY_ICON });

const { BEACH, HONEYPOP, BAKASABLE, BARBIE, JAM, ULTRAVIOLET, GRANNYSMITH, KING, BATMAN, ARCTIC } =
  PRESET_PRIMARY_COLORS;

export const PROJECT_COLORS_PANEL: readonly ProjectColor[] = [
  {
    ...preset('Beach', BEACH, 'hsl(45, 64%, 61%)', GREY_30, 'hsl(45, 64%, 41%)'),
    SOFT_BASE: '45, 64%, 71%',
  },
  preset('Honeypop', HONEYPOP, 'hsl(48, 100%, 45%)', GREY_30, 'hsl(48, 100%, 30%)'),
  preset('Bakasable', BAKASABLE, BAKASABLE, WHITE, 'hsl(25, 100%, 85%)'),
  preset('Barbie', BARBIE, BARBIE, WHITE, 'hsl(316, 100%, 90%)'),
  preset('Jam', JAM, JAM, WHITE, 'hsl(333, 100%, 85%)'),
  preset('Ultraviolet', ULTRAVIOLET, ULTRAVIOLET, WHITE, 'hsl(284, 100%, 90%)'),
  preset('Grannysmith', GRANNYSMITH, 'hsl(158, 100%, 40%)', GREY_30, 'hsl(158, 100%, 25%)'),
  preset('King', KING, KING, WHITE, 'hsl(220, 100%, 85%)'),
  preset('Batman', BATMAN, BATMAN, WHITE, 'hsl(211, 100%, 90%)'),
  {
    ...preset('Arctic', ARCTIC, 'hsl(199, 30%, 60%)', WHITE, 'hsl(199, 30%, 95%)'),
    SOFT_BASE: '199, 30%, 65%',
  },
];

/** Colours are stored without the "#". */
const stored = (color: string) => color.slice(1);
const storedPrimaries = Object.values(PRESET_PRIMARY_COLORS).map(stored);

/** Labels that are sorted by colour follow this order. */
export const LABEL_COLORS: readonly string[] = [
  ...storedPrimaries,
  ...['B5DE87', '19950C', '11590C', '16A9B6', '33CCFF', '7662EA', 'A1705E', 'E49209', 'FF1616', 'B70018'],
  ...['62003C', 'DFDDDC', 'B6B1AF', '666261', '2C3236'],
];

/** Colours that items were given before there were presets. */
export const LEGACY_PROJECT_COLORS = {
  NEUTRAL: 'EFDDB3',
  YELLOW: 'FFD759',
  ORANGE: 'F77F00',
  PINK: 'F882FF',
  BORDEAUX: 'B13F73',
  VIOLET: 'AD5CFF',
  GREEN: 'A7D163',
  TURQUOISE: '0EAD99',
  BLUE: '25548A',
} as const;

const currentColors = new Map([
  ...storedPrimaries.map((color) => [color, color] as const),
  [LEGACY_PROJECT_COLORS.NEUTRAL, stored(BEACH)],
  [LEGACY_PROJECT_COLORS.YELLOW, stored(HONEYPOP)],
  [LEGACY_PROJECT_COLORS.ORANGE, stored(BAKASABLE)],
  [LEGACY_PROJECT_COLORS.PINK, stored(BARBIE)],
  [LEGACY_PROJECT_COLORS.BORDEAUX, stored(JAM)],
  [LEGACY_PROJECT_COLORS.VIOLET, stored(ULTRAVIOLET)],
  [LEGACY_PROJECT_COLORS.GREEN, stored(GRANNYSMITH)],
  [LEGACY_PROJECT_COLORS.TURQUOISE, stored(GRANNYSMITH)],
  [LEGACY_PROJECT_COLORS.BLUE, stored(KING)],
]);

/** The preset that a stored colour stands for; a colour of the user's own stays as it is. */
export const mapDBColorToColor = (color: string | null | undefined) =>
  color ? (currentColors.get(color.toUpperCase()) ?? color) : stored(HONEYPOP);
