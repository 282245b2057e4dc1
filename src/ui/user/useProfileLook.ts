import { useState } from 'react';
import { useStore } from 'react-redux';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { makeGetThemes } from './makeGetThemes';
import { readProfileStyle } from './profileTheme';

export interface ProfileLookProps {
  /** Without one, the signed-in user. */
  user?: Partial<UserRecord> | null;
  /** Replaces the user's own. */
  profileStyle?: UserRecord['profileStyle'] | null;
}

/** What the pictures of a profile depend on. A picture shows as soon as it is on the device. */
export function useProfileLook({ user, profileStyle }: ProfileLookProps) {
  const [getThemes] = useState(makeGetThemes);
  const state = useStore<RootState>().getState();
  const person = user ?? currentUser(state);
  const themes = useAppSelector((now) => getThemes(now, person));
  return {
    themes,
    style: readProfileStyle(profileStyle ?? person?.profileStyle),
    /** The address of a picture that isn't on the device. */
    remote: (path: string) => `${state.app.settings?.themes ?? ''}/${path}`,
  };
}
