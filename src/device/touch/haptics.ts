import { impactAsync, ImpactFeedbackStyle } from 'expo-haptics';

import { facts } from '../system/facts';
import type { Impact } from './haptics.types';

const STYLES = {
  impact: ImpactFeedbackStyle.Medium,
  impactLight: ImpactFeedbackStyle.Light,
};

export const haptics = {
  /** A short vibration. Only on iPhones, because other phones vibrate too roughly. */
  tap(impact: Impact = 'impact') {
    if (facts.os === 'ios') impactAsync(STYLES[impact]).catch(() => {});
  },
};
