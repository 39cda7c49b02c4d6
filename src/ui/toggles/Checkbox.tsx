import { View, type ViewStyle } from 'react-native';
import { type Glyph, Icon } from '../basics/Icon';
import { namesOf } from '../basics/namesOf';
import { CV_UI_COLORS, scaling, THEME_COLORS } from '../theme';
import { type TwoStateProps, TwoStateRow } from './TwoStateRow';

const { moderateScale } = scaling;
const { EMPHASIS, GREEN_VALIDATED, GREY_49, GREY_90, GREY_95, WHITE } = CV_UI_COLORS;
const { INPUT_BORDER_COLOR, TEXT_INACTIVE, TRANSPARENT } = THEME_COLORS;

interface Theme {
  box: ViewStyle;
  markSize: number;
  selectedMark: string;
  selectedGround: string;
  disabledMark?: string;
  disabledGround?: string;
}

const box = (size: number, radius = 5): ViewStyle => ({
  width: moderateScale(size),
  height: moderateScale(size),
  borderRadius: moderateScale(radius),
  borderWidth: 1,
  borderColor: INPUT_BORDER_COLOR,
  alignItems: 'center',
  justifyContent: 'center',
});

const themes = {
  STANDARD: {
    box: box(20),
    markSize: 15,
    selectedMark: WHITE,
    selectedGround: GREEN_VALIDATED,
    disabledGround: GREY_95,
  },
  GREY_SCALE_ICON: {
    box: box(30, 15),
    markSize: 15,
    selectedMark: GREY_49,
    selectedGround: TRANSPARENT,
    disabledMark: GREY_90,
  },
  BLUE_SQUARE: {
    box: box(20),
    markSize: 15,
    selectedMark: EMPHASIS,
    selectedGround: TRANSPARENT,
    disabledMark: EMPHASIS,
    disabledGround: GREY_95,
  },
  BLUE_SQUARE_MEDIUM: {
    box: box(25),
    markSize: 20,
    selectedMark: EMPHASIS,
    selectedGround: WHITE,
    disabledMark: TEXT_INACTIVE,
    disabledGround: GREY_95,
  },
  BLUE_SQUARE_BIG: {
    box: box(30),
    markSize: 25,
    selectedMark: EMPHASIS,
    selectedGround: TRANSPARENT,
    disabledMark: TEXT_INACTIVE,
    disabledGround: GREY_95,
  },
} satisfies Record<string, Theme>;

interface CheckboxProps extends TwoStateProps {
  theme?: keyof typeof themes;
  /** A Material icon. */
  icon?: Glyph;
  /** Draws the mark of `GREY_SCALE_ICON` in the emphasis colour. */
  withBlueColor?: boolean;
}

/** Shows the value that it is given; its owner changes it. */
export const Checkbox = ({
  theme = 'STANDARD',
  icon = 'check',
  withBlueColor = false,
  ...props
}: CheckboxProps) => {
  const { selected = false, alwaysDisplayIcon = false, disabled = false } = props;
  const look: Theme = themes[theme];
  const selectedMark = theme === 'GREY_SCALE_ICON' && withBlueColor ? EMPHASIS : look.selectedMark;
  const mark = selected ? selectedMark : WHITE;
  const ground = selected ? look.selectedGround : WHITE;
  return (
    <TwoStateRow role="checkbox" {...props}>
      <View style={[look.box, { backgroundColor: (disabled && look.disabledGround) || ground }]}>
        {(selected || alwaysDisplayIcon) && (
          <Icon
            name={icon}
            size={moderateScale(look.markSize)}
            color={(disabled && look.disabledMark) || mark}
          />
        )}
      </View>
    </TwoStateRow>
  );
};

Checkbox.themes = namesOf(themes);
