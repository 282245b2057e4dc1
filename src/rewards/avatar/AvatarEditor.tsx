/*
 * Shows the avatar editor once its parts are in the store, and a waiting screen until then.
 * Mounting starts two loads, which put their data into the store rather than return it to this
 * component. The choice between the two views depends on the parts alone, so the preview has to
 * cope with an avatar that hasn't arrived.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { keepAsking } from '@/core/life/tries';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { editingHeight } from '@/friends/parts/header/headerSizes';
import { withColors } from '@/friends/parts/withColors';
import type { ProfileColors } from '@/ui/colorStyles';
import { toTheEdge } from '@/ui/pages/toTheEdge';
import { Busy } from '@/ui/status/Busy';
import { UserBackgroundImage } from '@/ui/user/UserBackgroundImage';
import { getAvatarList, getUserAvatar } from '../state/avatar/avatarActions';
import { AvatarPreview, LeaveButton } from './AvatarPreview';
import { AvatarSelector } from './AvatarSelector';

/** The editor for the viewer's avatar, from which the profile picture is made. */
export const AvatarEditor = withColors(function Editor({ colors }: { colors: ProfileColors }) {
  const dispatch = useDispatch();
  const user = useAppSelector(currentUser);
  const hasParts = useAppSelector(({ avatar }) => avatar.avatarParts.length > 0);

  useEffect(() => {
    // Each load has its own loop, so a failure of one doesn't make the other start again.
    const stops = [getAvatarList, getUserAvatar].map((load) =>
      keepAsking(
        async () => {
          // A load that fails resolves to a falsy value. Without this error, the try would count
          // as a success and wouldn't be repeated.
          if (!(await dispatch(load()))) throw new Error('It hasn’t come.');
        },
        () => {},
      ),
    );
    // Without this, the tries would go on after the editor has closed.
    return () => stops.forEach((stop) => stop());
  }, [dispatch]);

  // This must stay below the hooks, which React needs in the same order at each render.
  if (!user) return null;
  return (
    <View style={[styles.screen, { backgroundColor: colors.main }]}>
      {hasParts ? (
        <>
          <UserBackgroundImage user={user} />
          <AvatarPreview user={user} />
          <AvatarSelector colors={colors} />
        </>
      ) : (
        <>
          <Busy testID="avatar-loading" style={styles.waiting} size={160} />
          {/* The parts may never load, and this screen has no bar. So offer a way out. */}
          <View style={styles.wayOut}>
            <LeaveButton />
          </View>
        </>
      )}
    </View>
  );
});

/**
 * `waiting` covers the whole screen without taking up space, so `wayOut` stays at the top, as high
 * as the editor's header.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, ...toTheEdge },
  waiting: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  wayOut: { height: editingHeight },
});
