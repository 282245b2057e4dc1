import { facts } from '../system/facts';
import type { Impact } from './haptics.types';
import { keepRecent } from '../keepRecent';

const given: Impact[] = [];

export const haptics = {
  tap(impact: Impact = 'impact') {
    if (facts.os === 'ios') keepRecent(given, impact);
  },
  /** Test handle: the vibrations that an iPhone would have made. */
  given,
};
