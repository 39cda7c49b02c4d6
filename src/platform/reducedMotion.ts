import { AccessibilityInfo } from 'react-native';

let isReduced = false;
const note = (isEnabled: boolean) => {
  isReduced = isEnabled;
};
AccessibilityInfo.isReduceMotionEnabled().then(note, () => undefined);
AccessibilityInfo.addEventListener('reduceMotionChanged', note);

export const prefersReducedMotion = () => isReduced;
