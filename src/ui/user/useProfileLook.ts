import { useState } from 'react';
import { useStore } from 'react-redux';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { makeGetThemes } from './makeGetThemes';
import { readProfileStyle } from './profileTheme';

export interface ProfileLookProps {
  /** Whose look it is. By default the signed-in user's. */
  user?: Partial<UserRecord> | null;
  /** Shown instead of the style that the user has chosen. */
  profileStyle?: UserRecord['profileStyle'] | null;
}

/**
 * What is needed to draw the pictures of a profile: all themes, and the numbers of the themes that
 * the user has chosen. Redraws the view when a picture has been downloaded.
 */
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
