import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CV_UI_COLORS } from '@/data/model/colors';
import { useNavigate } from '@/shell/navigation';
import { Text } from '@/ui/basics/Text';
import { IconButton } from '@/ui/buttons/IconButton';
import { fontSizes, getDefaultColor, layoutSizes, scaling } from '@/ui/theme';

const { moderateScale } = scaling;

/** A page with a way back, which does nothing where the app was opened. */
export const BackHeader = ({ title, children }: { title?: string; children?: ReactNode }) => {
  const navigate = useNavigate();
  return (
    <View style={styles.page}>
      <View style={styles.header}>
        <IconButton theme="WHITE_NO_BORDER" iconDef="arrow-back" onPress={() => navigate(-1)} />
        <Text role="heading" numberOfLines={2} style={styles.title}>
          {title}
        </Text>
      </View>
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: CV_UI_COLORS.WHITE },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    height: layoutSizes.HEADER_HEIGHT,
    paddingTop: layoutSizes.IOS_MARGIN_TOP,
    paddingHorizontal: moderateScale(10),
    backgroundColor: getDefaultColor(),
  },
  title: { flex: 1, fontSize: fontSizes.XXL, textAlign: 'center', color: CV_UI_COLORS.WHITE },
});
