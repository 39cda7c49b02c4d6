import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { getUser } from '@/data/store/accounts/user.records';
import { t } from '@/i18n';
import { bottomInset } from '@/platform/insets';
import { withSign } from '@/platform/names';
import { useSelectors } from '@/shell/requests';
import { iconLabel, type NamedGlyph } from '../basics/iconLabels';
import { Text } from '../basics/Text';
import { ModalActionMenu, type ModalActionMenuProps } from '../modals/ModalActionMenu';
import { StatusBarOver } from '../pages/StatusBarOver';
import { CV_UI_COLORS, fontSizes, layoutSizes, STATUS_BAR_ROOM, scaling, TOUCH_SIZE } from '../theme';
import { HeaderIcon } from './HeaderIcon';
import { type HeaderColors, useHeaderColors } from './headerColors';
import { NotificationTag } from './NotificationTag';
import { SavingLine } from './SavingLine';
import { UserMenu } from './UserMenu';

const { moderateScale } = scaling;
const { HEADER_HEIGHT, IOS_MARGIN_TOP } = layoutSizes;
const ICON_SIZE = moderateScale(40);
export const HEADER_AVATAR_SIZE = moderateScale(30);

const LARGEST_TITLE_SCALE = 1.5;
/** What the two lines of a title hold on any phone, wherever its words break. */
const TITLE_LETTERS = 36 / Math.min(scaling.textScale, LARGEST_TITLE_SCALE);

export const mayCutTitle = (title: string) => title.length > TITLE_LETTERS;

interface HeaderMenuProps<Value> extends Omit<ModalActionMenuProps<Value>, 'renderTrigger'> {
  /** For the three dots that open the menu, unless `renderTrigger` draws something else. */
  disabled?: boolean;
  renderTrigger?: (
    trigger: { open: () => void } & Pick<HeaderColors, 'textColor' | 'backgroundColor'>,
  ) => ReactNode;
}

export interface HeaderLayoutProps<MenuValue> {
  children: ReactNode;
  /** Of all under the header, the room for the system's bottom bar included. */
  pageColor?: string;
  /** The content goes on under the system's bottom bar, and leaves room for it by itself. */
  reachesBottom?: boolean;
  headerTitle?: string;
  headerTitleNbOfLines?: number;
  /** Of the whole header, which may grow under the bar. */
  headerHeight?: number | Animated.Value | Animated.AnimatedInterpolation<number>;

  /** In place of the left button. */
  leftIcnElement?: ReactNode;
  leftIconName?: NamedGlyph;
  leftIconFontSize?: number;
  leftIconExtendedStyle?: StyleProp<TextStyle>;
  onLeftPress?: () => void;
  /** Marks the left button while buzzes or invitations wait for the user. */
  displayNotificationsTag?: boolean;

  rightIcnElement?: ReactNode;
  /** Other glyphs go into `rightIcnElement`, as a `HeaderIcon` with a label. */
  rightIconName?: NamedGlyph;
  rightIconFontSize?: number;
  rightIconExtendedStyle?: StyleProp<TextStyle>;
  /** Hides the right icon, which keeps its room. */
  rightIconDisabled?: boolean;
  onRightPress?: () => void;
  rightMenuProps?: HeaderMenuProps<MenuValue>;
  /** Shows the ways to the buzzes and to the help pages. */
  isUserMenu?: boolean;

  /** A `HeaderAvatar`, beside the left button. */
  avatar?: ReactNode;
  /** More of the header, under its bar. */
  renderExtraHeader?: (colors: HeaderColors) => ReactNode;
}

/** The frame of nearly every screen and full-screen window: a coloured bar above the content. */
export const HeaderLayout = <MenuValue,>(props: HeaderLayoutProps<MenuValue>) => {
  const { children, avatar, headerTitle, headerTitleNbOfLines = 2, headerHeight = HEADER_HEIGHT } = props;
  const { leftIconFontSize = ICON_SIZE, rightIconFontSize = ICON_SIZE } = props;
  const { pageColor = CV_UI_COLORS.WHITE, reachesBottom = false } = props;
  const { user } = useSelectors([getUser()]);
  const colors = useHeaderColors();
  const { textColor, backgroundColor } = colors;
  // Both sides are as wide, whatever they hold: the title stands in the middle of the screen.
  const flexBasis = Math.max(leftIconFontSize, rightIconFontSize) + (avatar ? HEADER_AVATAR_SIZE : 0);
  const hasOnlyIcons = !(avatar || props.isUserMenu || props.leftIcnElement || props.rightIcnElement);
  const side = [
    styles.side,
    hasOnlyIcons ? { width: Math.max(flexBasis, TOUCH_SIZE) } : { flexBasis, flexGrow: 1 },
  ];
  const { unseenBuzzCount = 0, pendingMembershipsCount = 0 } = user;

  const renderLeft = () => {
    if (props.leftIcnElement) return props.leftIcnElement;
    if (!props.leftIconName) return null;
    const isMarked = props.displayNotificationsTag && (unseenBuzzCount > 0 || pendingMembershipsCount > 0);
    const mark = t(
      unseenBuzzCount > 0 ? 'accessibility.buzzesWaitLabel' : 'accessibility.invitationsWaitLabel',
    );
    return (
      <HeaderIcon
        name={props.leftIconName}
        {...(isMarked && withSign(iconLabel(props.leftIconName)!, mark))}
        size={leftIconFontSize}
        style={props.leftIconExtendedStyle}
        onPress={props.onLeftPress}
      >
        {isMarked && (
          <View style={styles.mark}>
            <NotificationTag />
          </View>
        )}
      </HeaderIcon>
    );
  };

  const renderRight = () => {
    const { rightIconName, rightMenuProps, rightIcnElement } = props;
    if (rightMenuProps) {
      return (
        <ModalActionMenu
          {...rightMenuProps}
          renderTrigger={({ open }) =>
            rightMenuProps.renderTrigger?.({ open, textColor, backgroundColor }) ?? (
              <HeaderIcon name="more-vert" disabled={rightMenuProps.disabled} onPress={open} />
            )
          }
        />
      );
    }
    if (rightIconName && !rightIcnElement) {
      return (
        <HeaderIcon
          name={rightIconName}
          size={rightIconFontSize}
          style={props.rightIconExtendedStyle}
          isHidden={props.rightIconDisabled}
          onPress={props.onRightPress}
        />
      );
    }
    if (props.isUserMenu) return <UserMenu unseenBuzzCount={unseenBuzzCount} color={textColor} />;
    return rightIcnElement;
  };

  return (
    <View style={[styles.frame, { backgroundColor }]}>
      <StatusBarOver isLight={textColor !== CV_UI_COLORS.WHITE} />
      <Animated.View style={[styles.header, { height: headerHeight }]}>
        <View style={styles.bar}>
          <View style={side}>
            {renderLeft()}
            {avatar && <View style={styles.avatar}>{avatar}</View>}
          </View>
          <View style={styles.middle}>
            {!!headerTitle && (
              <Text
                role="heading"
                maxFontSizeMultiplier={LARGEST_TITLE_SCALE}
                numberOfLines={headerTitleNbOfLines}
                style={[styles.title, { color: textColor }]}
              >
                {headerTitle}
              </Text>
            )}
          </View>
          <View style={[side, styles.right]}>{renderRight()}</View>
        </View>
        {props.renderExtraHeader?.(colors)}
      </Animated.View>
      <View
        style={[
          styles.content,
          { backgroundColor: pageColor, borderColor: pageColor },
          !reachesBottom && styles.aboveBar,
        ]}
      >
        {children}
        <SavingLine />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  // The heights of headers include the margin.
  frame: { flex: 1, paddingTop: STATUS_BAR_ROOM - IOS_MARGIN_TOP },
  header: { paddingTop: IOS_MARGIN_TOP, overflow: 'hidden' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: HEADER_HEIGHT - IOS_MARGIN_TOP,
    paddingHorizontal: moderateScale(10),
  },
  side: { flexDirection: 'row', alignItems: 'center' },
  right: { justifyContent: 'flex-end' },
  avatar: { marginLeft: moderateScale(10) },
  middle: { flexGrow: 6, flexBasis: 0 },
  // Two lines fit into the bar.
  title: {
    fontSize: fontSizes.XXL,
    lineHeight: fontSizes.XXL * 1.25,
    textAlign: 'center',
    // Browsers would cut the dots at the end of a long title.
    paddingHorizontal: moderateScale(5),
  },
  mark: { position: 'absolute', right: 0, bottom: moderateScale(2) },
  content: { flex: 1, overflow: 'hidden' },
  // As a border, the room for what the system draws at the bottom also holds for children with a place of their own.
  aboveBar: { borderBottomWidth: bottomInset },
});
