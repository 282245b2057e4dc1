import { createSelector } from 'reselect';

import type { UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import type { ProfileTheme } from './profileTheme';

type Person = Pick<UserRecord, 'jury'> | null | undefined;

/**
 * Makes a selector of the themes that somebody can choose: first that of their viewer group, if it
 * has one, and then all others.
 */
export const makeGetThemes = () =>
  createSelector(
    [
      ({ pulse }: RootState) => pulse.juryThemes,
      ({ pulse }: RootState) => pulse.themes?.themes,
      (_state: RootState, user: Person) => (user ? integer(user.jury || 0) : null),
    ],
    (juryThemes, themes = [], jury): ProfileTheme[] => {
      if (jury === null) return [];
      const own = juryThemes.find(({ id }) => integer(id) === jury);
      return own ? [own, ...themes] : [...themes];
    },
  );
