import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon } from '../basics/Icon';
import { Text } from '../basics/Text';
import { Touchable } from '../basics/Touchable';
import { ConfirmModal } from '../modals/ConfirmModal';
import { CV_UI_COLORS, fontSizes, scaling } from '../theme';

const { moderateScale } = scaling;
const { COMPLEMENTARY, GREY_60, GREY_86, WHITE } = CV_UI_COLORS;

interface ProjectTypeToggleProps {
  isPro: boolean;
  isEditable: boolean;
  /** Asks before a project becomes personal, which takes things away from it. */
  hasConfirmDialog?: boolean;
  handleProjectTypeChange: (isPro: boolean) => void;
}

export const ProjectTypeToggle = ({
  isPro,
  isEditable,
  hasConfirmDialog = false,
  handleProjectTypeChange,
}: ProjectTypeToggleProps) => {
  const [isAsking, setIsAsking] = useState(false);
  const toggle = () => {
    if (isPro && hasConfirmDialog) setIsAsking(true);
    else handleProjectTypeChange(!isPro);
  };
  const current = [styles.half, { backgroundColor: isEditable ? COMPLEMENTARY : GREY_60 }];
  return (
    <View style={styles.row}>
      <Text maxFontSizeMultiplier={MOST} style={[styles.label, styles.proLabel]}>
        {t('projectSettings.proProjectLabel')}
      </Text>
      <Touchable
        role="switch"
        aria-label={t('projectSettings.proProjectLabel')}
        aria-checked={isPro}
        disabled={!isEditable}
        pressedOpacity={1}
        style={styles.track}
        onPress={toggle}
      >
        <View style={isPro ? current : styles.half}>
          <Icon name="work" size={fontSizes.XXL} color={WHITE} />
        </View>
        <View style={isPro ? styles.half : current}>
          <Icon name="person" size={fontSizes.XXL} color={WHITE} />
        </View>
      </Touchable>
      <Text maxFontSizeMultiplier={MOST} style={styles.label}>
        {t('projectSettings.persoProjectLabel')}
      </Text>
      <ConfirmModal
        isVisible={isAsking}
        setModalVisible={setIsAsking}
        confirmLabel={t('projectSettings.isProConfirmLabel')}
        callbackAction={() => {
          handleProjectTypeChange(false);
          setIsAsking(false);
        }}
      />
    </View>
  );
};

const HEIGHT = moderateScale(38.5);
/** Larger words would break: they share the line with the switch. */
const MOST = 1.6;

const styles = StyleSheet.create({
  row: {
    width: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: moderateScale(10),
    marginVertical: moderateScale(10),
  },
  label: { flex: 1, fontSize: fontSizes.XL },
  proLabel: { textAlign: 'right' },
  track: {
    flexDirection: 'row',
    width: moderateScale(75),
    height: HEIGHT,
    borderRadius: HEIGHT / 2,
    backgroundColor: GREY_86,
    overflow: 'hidden',
  },
  half: { flex: 1, alignItems: 'center', justifyContent: 'center', borderRadius: HEIGHT / 2 },
});
