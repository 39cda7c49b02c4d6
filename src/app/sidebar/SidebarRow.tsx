import { StyleSheet } from 'react-native';
import { matchPath, useLocation } from 'react-router';
import { t } from '@/i18n';
import { withSign } from '@/platform/names';
import { RouteLink } from '@/ui/basics/RouteLink';
import { Text } from '@/ui/basics/Text';
import { NotificationTag } from '@/ui/header/NotificationTag';
import {
  CV_UI_COLORS,
  fontFamilies,
  fontSizes,
  layoutSizes,
  NAME_LINES,
  scaling,
  THEME_COLORS,
} from '@/ui/theme';

const { moderateScale } = scaling;

interface SidebarRowProps {
  name: string;
  pathname: string;
  /** Invitations wait for the user there. */
  isMarked?: boolean;
  disabled?: boolean;
  textColor?: string;
  activeBackgroundColor?: string;
  activeTextColor?: string;
}

/** Leads to one of the main places. */
export const SidebarRow = ({
  name,
  pathname,
  isMarked = false,
  disabled = false,
  textColor = THEME_COLORS.TEXT_LABEL,
  activeBackgroundColor = CV_UI_COLORS.EMPHASIS,
  activeTextColor = CV_UI_COLORS.WHITE,
}: SidebarRowProps) => {
  const isActive = matchPath(pathname, useLocation().pathname) !== null;
  return (
    <RouteLink
      to={pathname}
      disabled={disabled}
      {...(isMarked && withSign(name, t('accessibility.invitationsWaitLabel')))}
      aria-current={isActive ? 'page' : undefined}
      style={[styles.row, isActive && { backgroundColor: activeBackgroundColor }]}
    >
      <Text
        numberOfLines={NAME_LINES}
        style={[styles.name, { color: isActive ? activeTextColor : textColor }]}
      >
        {name}
      </Text>
      {isMarked && <NotificationTag icon="markunread" />}
    </RouteLink>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(10),
    minHeight: layoutSizes.SIDEBAR_ROW_HEIGHT,
    paddingHorizontal: moderateScale(16),
  },
  name: { flexShrink: 1, fontFamily: fontFamilies.MAIN_BOLD, fontSize: fontSizes.XXL },
});
