/*
 * Works out the four colours of a profile from the themes in the store and the user's own style,
 * either as a hook or as a wrapper that hands a screen the colours of the signed-in user.
 */
import { useMemo, useState, type ComponentType } from 'react';

import { currentUser } from '@/backend/user/currentUser';
import type { UserRecord } from '@/backend/user/userRecord';
import { useAppSelector } from '@/core/store/useAppSelector';
import { defaultProfileStyle, type ProfileColors } from '@/ui/colorStyles';
import { makeGetThemes } from '@/ui/user/makeGetThemes';
import { readProfileStyle } from '@/ui/user/profileTheme';

/** The colours of somebody's profile. The same object until one of them changes. */
export function useProfileColors(
  user: Pick<UserRecord, 'jury' | 'profileStyle'> | null,
): ProfileColors {
  // The factory is passed uncalled, so React runs it once and each component keeps its own
  // selector between renders.
  const [getThemes] = useState(makeGetThemes);
  const themes = useAppSelector((state) => getThemes(state, user));
  const style = readProfileStyle(user?.profileStyle);
  const { main, light, tx, dv } = defaultProfileStyle(themes, style, user?.jury);
  return useMemo(() => ({ main, light, tx, dv }), [main, light, tx, dv]);
}

/**
 * Call it outside of rendering: every call makes a new component type, which React would mount
 * afresh.
 */
export function withColors<Props extends { colors: ProfileColors }>(Screen: ComponentType<Props>) {
  return function ScreenWithColors(props: Omit<Props, 'colors'>) {
    const colors = useProfileColors(useAppSelector(currentUser));
    return <Screen {...(props as Props)} colors={colors} />;
  };
}
