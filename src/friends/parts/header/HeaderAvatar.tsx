/*
 * Draws a user's avatar in its frame, centred in a header, with two optional layers over it: the
 * caller's `children` and, above those, a button without content that leads to the avatar's
 * editor. The button comes last and fills the square, so it also takes the presses that land on
 * the children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import type { UserRecord } from '@/backend/user/userRecord';
import { useTexts } from '@/core/texts/texts';
import { Pressable } from '@/ui/controls/Pressable';
import { ProfileAvatarImage } from '@/ui/people/ProfileAvatarImage';
import { UserFrame } from '@/ui/user/UserFrame';
import { avatarSize, avatarTop } from './headerSizes';

export interface HeaderProps {
  user: UserRecord;
  profileStyle?: UserRecord['profileStyle'] | null;
}

interface Props extends HeaderProps {
  /**
   * Neither age nor ownership is checked here. The caller decides, and both `EditingHeader` and
   * `ProfileHeader` pass false for a minor.
   */
  opensEditor: boolean;
  /** Drawn over the avatar. */
  children?: ReactNode;
}

export function HeaderAvatar({ user, profileStyle, opensEditor, children }: Props) {
  const t = useTexts('profile.friends_profile');
  const navigate = useNavigate();
  return (
    <View testID="profile-avatar" style={[styles.square, styles.place]}>
      <UserFrame user={user} profileStyle={profileStyle} defaultSize={avatarSize}>
        <ProfileAvatarImage user={user} jury={user.jury ?? 0} style={styles.square} />
      </UserFrame>
      {children}
      {opensEditor && (
        <Pressable
          role="button"
          aria-label={t('edit_avatar', 'Ändra din avatar')}
          onPress={() => navigate('/account/avatar')}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  square: { width: avatarSize, height: avatarSize },
  place: { alignSelf: 'center', marginTop: avatarTop },
});
