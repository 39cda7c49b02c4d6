import { Image, StyleSheet, View } from 'react-native';
import type { WonBadge } from '@/data/model/server';
import { t } from '@/i18n';
import { Icon } from '@/ui/basics/Icon';
import { ScrollView } from '@/ui/basics/ScrollView';
import { Text } from '@/ui/basics/Text';
import { Touchable } from '@/ui/basics/Touchable';
import { ModalWindow } from '@/ui/modals/ModalWindow';
import { CV_UI_COLORS, fontFamilies, fontSizes, lightShadowStyle, scaling, THEME_COLORS } from '@/ui/theme';

const { moderateScale } = scaling;

interface Props {
  badge: WonBadge;
  onModalClose: () => void;
}

export const BadgePopupModal = ({ badge, onModalClose }: Props) => {
  const { icon, title, description, nextLevelDescription } = badge;
  return (
    <ModalWindow transparent isVisible aria-label={t('badgePopup.title')} onRequestClose={onModalClose}>
      <View style={styles.place}>
        <View style={styles.card}>
          <Touchable aria-label={t('badgePopup.closeBtnTitle')} style={styles.close} onPress={onModalClose}>
            <Icon name="close" size={fontSizes.XXL} color={THEME_COLORS.TEXT_MUTED} />
          </Touchable>
          <ScrollView contentContainerStyle={styles.content}>
            <Text role="heading" style={styles.heading}>
              {t('badgePopup.title')}
            </Text>
            <Text style={styles.text}>{t('badgePopup.congratulations')}</Text>
            <Text style={styles.text}>{t('badgePopup.newBadgeMessage')}</Text>
            {icon && <Image source={{ uri: icon }} resizeMode="contain" style={styles.picture} />}
            {title && <Text style={styles.title}>{title}</Text>}
            {description && <Text style={styles.text}>{description}</Text>}
            {nextLevelDescription && (
              <Text style={[styles.text, styles.nextLevel]}>
                {t('badgePopup.nextLevelLabel')} {nextLevelDescription}
              </Text>
            )}
          </ScrollView>
        </View>
      </View>
    </ModalWindow>
  );
};

const styles = StyleSheet.create({
  place: {
    flex: 1,
    justifyContent: 'center',
    paddingHorizontal: '5%',
  },
  card: {
    maxHeight: '80%',
    borderRadius: moderateScale(5),
    backgroundColor: CV_UI_COLORS.WHITE,
    ...lightShadowStyle,
  },
  close: { alignSelf: 'flex-end', padding: moderateScale(10) },
  content: {
    alignItems: 'center',
    gap: moderateScale(7),
    paddingHorizontal: moderateScale(20),
    paddingBottom: moderateScale(30),
  },
  heading: { fontSize: fontSizes.XXL, fontFamily: fontFamilies.MAIN_BOLD },
  text: { fontSize: fontSizes.XL, textAlign: 'center' },
  picture: { width: moderateScale(150), height: moderateScale(150) },
  title: {
    fontSize: fontSizes.XXL,
    fontFamily: fontFamilies.MAIN_BOLD,
    color: CV_UI_COLORS.EMPHASIS,
    textAlign: 'center',
  },
  nextLevel: { color: THEME_COLORS.TEXT_MUTED },
});
