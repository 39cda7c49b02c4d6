import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { t } from '@/i18n';
import { bottomInset } from '@/platform/insets';
import { moveTo } from '@/ui/basics/motion';
import { ScrollView } from '@/ui/basics/ScrollView';
import { Text } from '@/ui/basics/Text';
import { IconButton } from '@/ui/buttons/IconButton';
import { StatusBarOver } from '@/ui/pages/StatusBarOver';
import { ThumbPicture } from '@/ui/rewards/ThumbPicture';
import { CV_UI_COLORS, fontFamilies, fontSizes, STATUS_BAR_ROOM, scaling, THEME_COLORS } from '@/ui/theme';

const { moderateScale } = scaling;
const { COMPLEMENTARY, EMPHASIS, GOLD, WHITE } = CV_UI_COLORS;
const DURATION = 2000;
const POINTS_RUNS = 3;
const POINTS_SIZE = moderateScale(220);
const THUMB_SIZE = moderateScale(150);

const points = Array.from({ length: 18 }, (_, index) => {
  const angle = (index * Math.PI) / 9;
  const distance = index % 2 ? 38 : 46;
  const fill = [GOLD, EMPHASIS, COMPLEMENTARY][index % 3];
  return (
    <Circle key={angle} cx={distance * Math.cos(angle)} cy={distance * Math.sin(angle)} r={2.5} fill={fill} />
  );
});

interface RewardAnimationProps {
  personalNote?: string;
  onCloseAnimation: () => void;
}

export const RewardAnimation = ({ personalNote, onCloseAnimation }: RewardAnimationProps) => {
  const [motion] = useState(() => ({
    time: new Animated.Value(0),
    drop: new Animated.Value(0),
    burst: new Animated.Value(0),
  }));
  useEffect(() => {
    const burst = moveTo(motion.burst, 1, { duration: DURATION / POINTS_RUNS, easing: Easing.linear });
    const animation = Animated.parallel([
      moveTo(motion.time, 1, { duration: DURATION, easing: Easing.linear }),
      moveTo(motion.drop, 1, { duration: DURATION, easing: Easing.bounce }),
      Animated.loop(burst, { iterations: POINTS_RUNS }),
    ]);
    animation.start();
    return () => animation.stop();
  }, [motion]);

  const translateY = motion.drop.interpolate({ inputRange: [0, 1], outputRange: [-moderateScale(200), 0] });
  const thumb = [
    { scale: motion.time.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0.1, 0.6, 1] }) },
    {
      rotate: motion.time.interpolate({
        inputRange: [0, 0.25, 0.5, 0.75, 1],
        outputRange: ['-15deg', '15deg', '15deg', '-15deg', '0deg'],
      }),
    },
  ];
  const burst = {
    opacity: motion.burst.interpolate({ inputRange: [0, 1], outputRange: [1, 0] }),
    transform: [{ scale: motion.burst.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0.3, 0.6, 1] }) }],
  };

  return (
    <View style={styles.page}>
      <StatusBarOver isLight={false} />
      <Animated.View style={[styles.points, burst]}>
        <Svg aria-hidden width={POINTS_SIZE} height={POINTS_SIZE} viewBox="-50 -50 100 100">
          {points}
        </Svg>
      </Animated.View>
      <Animated.View style={{ transform: thumb }}>
        <ThumbPicture size={THUMB_SIZE} />
      </Animated.View>
      <Animated.View style={[styles.top, { transform: [{ translateY }] }]}>
        <Text role="heading" style={styles.title}>
          {t('rewardAnimation.thankyou')}
        </Text>
      </Animated.View>
      {!!personalNote && (
        <ScrollView style={styles.bottom} contentContainerStyle={styles.noteContent}>
          <Text style={styles.note}>{personalNote}</Text>
        </ScrollView>
      )}
      <IconButton
        iconDef="close"
        theme="WHITE_NO_BORDER"
        size="L"
        style={styles.close}
        onPress={onCloseAnimation}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  page: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: THEME_COLORS.NAVY_BLUE,
  },
  points: { position: 'absolute' },
  top: { position: 'absolute', top: STATUS_BAR_ROOM + moderateScale(80) },
  title: { color: WHITE, fontFamily: fontFamilies.MAIN_BOLD, fontSize: fontSizes.XXXXXXL },
  bottom: { position: 'absolute', left: 0, right: 0, bottom: 20 + bottomInset, height: moderateScale(200) },
  noteContent: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: moderateScale(25) },
  note: { color: WHITE, fontSize: fontSizes.XLLX, textAlign: 'center' },
  close: { position: 'absolute', top: STATUS_BAR_ROOM + moderateScale(10), right: moderateScale(10) },
});
