import { createSelector } from 'reselect';

import type { UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import type { ProfileTheme } from './profileTheme';

type Person = Pick<UserRecord, 'jury'> | null | undefined;

/**
 * Makes a selector of the themes for somebody's profile: first that of their viewer group, if it
 * has one, and then those that all groups share.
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
