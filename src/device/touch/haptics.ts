import { impactAsync, ImpactFeedbackStyle } from 'expo-haptics';

import { facts } from '../system/facts';
import type { Impact } from './haptics.types';

const STYLES = {
  impact: ImpactFeedbackStyle.Medium,
  impactLight: ImpactFeedbackStyle.Light,
};

export const haptics = {
  /** A short vibration. Only iPhones have one that is fine enough. */
  tap(impact: Impact = 'impact') {
    if (facts.os === 'ios') impactAsync(STYLES[impact]).catch(() => {});
  },
};
