import { Image, StyleSheet, View } from 'react-native';
import { Text } from '../basics/Text';
import { CV_UI_COLORS, getAdjustColorWithValue, getHexFromHSLColor, scaling } from '../theme';
import { getProjectInitials } from './initials';
import { AVATAR_FORMAT, getAvatarPath } from './pictureUrls';

const { moderateScale } = scaling;

interface ProjectAvatarProps {
  project: { color?: string | null; name?: string; iconUrl?: string | null };
  /** In points, before scaling. */
  dimension: number;
  /** Sets the border off from the picture. */
  shouldChangeBorderColor?: boolean;
}

/** Project colours are written in several ways. */
export const toHexColor = (color: string | null | undefined) => {
  const text = color?.replace('#', '') || CV_UI_COLORS.PROJECT_DEFAULT_COLOR;
  const hex = text.includes('hsl') ? (getHexFromHSLColor(text) ?? CV_UI_COLORS.PROJECT_DEFAULT_COLOR) : text;
  return hex.startsWith('#') ? hex : `#${hex}`;
};

const formatOf = (dimension: number) =>
  dimension in AVATAR_FORMAT ? AVATAR_FORMAT[dimension as keyof typeof AVATAR_FORMAT] : AVATAR_FORMAT[50];

/** A project's picture, or its initials on its colour. */
export const ProjectAvatar = ({
  project,
  dimension,
  shouldChangeBorderColor = false,
}: ProjectAvatarProps) => {
  const { name = '', iconUrl } = project;
  const color = toHexColor(project.color);
  const size = moderateScale(dimension);
  return (
    <View
      aria-hidden
      style={[
        styles.frame,
        {
          width: size,
          height: size,
          borderRadius: Math.floor(dimension / 5),
          borderWidth: Math.max(1, Math.floor(dimension / 40)),
          borderColor: shouldChangeBorderColor ? getAdjustColorWithValue(color, 50) : color,
        },
        !iconUrl && { backgroundColor: color },
      ]}
    >
      {iconUrl ? (
        <Image
          source={{ uri: getAvatarPath(iconUrl, formatOf(dimension)) }}
          resizeMode="contain"
          style={styles.picture}
        />
      ) : (
        <Text
          maxFontSizeMultiplier={1}
          style={[styles.initials, { fontSize: moderateScale(Math.floor(dimension / 2)) }]}
        >
          {getProjectInitials(name)}
        </Text>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  initials: { color: CV_UI_COLORS.WHITE, textAlign: 'center' },
});
