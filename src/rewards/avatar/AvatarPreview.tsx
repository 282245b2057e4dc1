import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { updateProfilePicture } from '@/settings/state/userActions';
import type { UserRecord } from '@/backend/user/userRecord';
import { headRoom, rel } from '@/core/deviceMetrics';
import { resetAvatar } from '@/core/life/lifeActions';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { LeavePill, SavePill } from '@/friends/parts/header/editButtons';
import { HeaderAvatar } from '@/friends/parts/header/HeaderAvatar';
import { avatarSize, editingHeight } from '@/friends/parts/header/headerSizes';
import { juryColors } from '@/ui/colorStyles';
import { BusyHeart } from '@/ui/heart/BusyHeart';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { readProfileStyle } from '@/ui/user/profileTheme';
import { AvatarDrawing } from '../parts/AvatarDrawing';
import { saveAvatar } from '../state/avatar/avatarActions';
import { getLocalAvatar, isAvatarDirty } from '../state/avatar/avatarSelectors';
import { PictureButton } from './PictureButton';

/**
 * After a save, the buttons to leave and to save are disabled for this many seconds, because the
 * service needs some time to make the picture.
 */
const REST = 5;

/**
 * Goes back, and drops what isn't saved. The browser's or Android's Back keeps it for the next time
 * that the editor opens: somebody who only wanted to go one step back mustn't lose it. If there was
 * a save before, its picture may be ready only now, so the profile picture is loaded again.
 */
export function LeaveButton({ disabled = false }: { disabled?: boolean }) {
  const t = useTexts('settings.avatar');
  const dispatch = useDispatch();
  const goBack = useGoBack();
  const isDirty = useAppSelector(isAvatarDirty);

  function leave() {
    void dispatch(updateProfilePicture());
    goBack();
  }
  function cancel() {
    dispatch(resetAvatar());
    leave();
  }
  return (
    <LeavePill disabled={disabled} onPress={cancel} onBack={leave}>
      {isDirty ? t('btn_cancel', 'Avbryt') : t('btn_close', 'Stäng')}
    </LeavePill>
  );
}

function Buttons({ user }: { user: UserRecord }) {
  const t = useTexts('settings.avatar');
  const dispatch = useDispatch();
  const isDirty = useAppSelector(isAvatarDirty);
  const [countdown, setCountdown] = useState(0);

  useEffect(() => {
    if (!countdown) return;
    const timer = setTimeout(() => setCountdown(countdown - 1), 1000);
    return () => clearTimeout(timer);
  }, [countdown]);

  function save() {
    setCountdown(REST);
    void dispatch(saveAvatar());
  }
  return (
    <>
      <LeaveButton disabled={countdown > 0} />
      <PictureButton user={user} disabled={isDirty} />
      <SavePill dirty={isDirty} disabled={countdown > 0} onPress={save}>
        {t('btn_save', 'Spara') + (countdown ? ` (${countdown})` : '')}
      </SavePill>
    </>
  );
}

function Disc({ user }: { user: UserRecord }) {
  const worn = useAppSelector(getLocalAvatar);
  const isKnown = useAppSelector(({ avatar }) => avatar.avatarFetched);
  const hasFrame = !!readProfileStyle(user.profileStyle)?.[0];
  const ring = !hasFrame && { padding: rel(3), backgroundColor: juryColors(user.jury).main };
  return (
    <View testID="avatar-disc" style={[styles.surface, ring]}>
      <View style={styles.disc}>
        {isKnown ? (
          <AvatarDrawing worn={worn} size={avatarSize} />
        ) : (
          <BusyHeart size={avatarSize / 2} />
        )}
      </View>
    </View>
  );
}

/** The editor's header. It shows the avatar with the unsaved choices, not the saved picture. */
export const AvatarPreview = ({ user }: { user: UserRecord }) => (
  <View style={styles.header}>
    <ErrorBoundary>
      <HeaderAvatar user={user} opensEditor={false}>
        <Disc user={user} />
      </HeaderAvatar>
    </ErrorBoundary>
    <Buttons user={user} />
  </View>
);

const styles = StyleSheet.create({
  header: { height: editingHeight, paddingTop: headRoom },
  surface: { ...StyleSheet.absoluteFill, borderRadius: 999 },
  disc: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 999,
    backgroundColor: 'white',
  },
});
