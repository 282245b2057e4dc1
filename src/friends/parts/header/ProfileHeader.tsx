/*
 * Lays out the top of a profile: background, avatar, name, rank and the controls that suit the
 * viewer. `me` splits the layout in two. Owners get the settings button and, unless they are
 * minors, the way to the avatar's editor; others get the label for friends, `RelationControls` and
 * a button to close the page. `user.state` is only read here, while changes to the friendship
 * start in `RelationControls`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNavigate } from 'react-router';

import { isMinor } from '@/backend/user/isMinor';
import { headRoom, rel } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { build } from '@/core/settings/build';
import { useTexts } from '@/core/texts/texts';
import { PulseDisplay } from '@/rewards/parts/PulseDisplay';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { Image } from '@/ui/pictures/Image';
import { B } from '@/ui/text/textStyles';
import { ThemeCloseButton } from '@/ui/theme/widgets/ThemeCloseButton';
import { UserBackgroundImage } from '@/ui/user/UserBackgroundImage';
import type { Person } from '../../state/selectors';
import { HeaderAvatar, type HeaderProps } from './HeaderAvatar';
import { avatarSize, profileHeight } from './headerSizes';
import { RelationControls } from './RelationControls';

const cog = require('@/assets/img/menu/settings.png');

/**
 * The name of the profile's owner. For those who test the app, a long press shows the id instead.
 */
function NameLine({ name, userId }: { name: string; userId: string }) {
  const [showsId, setShowsId] = useState(false);
  // With an empty name the line has no plate and no heading role. A long press then still brings
  // up the id with a plate, but without the role, which depends on `name` and not on `text`.
  const text = showsId ? userId : name;
  const line = (
    <B
      role={name ? 'heading' : undefined}
      numberOfLines={1}
      style={[styles.name, !!text && styles.plate]}
    >
      {text}
    </B>
  );
  // In the live environment the line has no `Pressable` around it, so a long press can't reveal
  // the id.
  if (build.environment === 'live') return line;
  // The wrapper is kept out of the tab order and isn't one accessible element, so the line inside
  // keeps its own role as a heading.
  return (
    <Pressable accessible={false} tabIndex={-1} onLongPress={() => setShowsId(!showsId)}>
      {line}
    </Pressable>
  );
}

interface Props extends HeaderProps {
  /**
   * Narrows the `user` of `HeaderProps`, so `Person` has to stay assignable to `UserRecord`.
   */
  user: Person;
  me: boolean;
}

export function ProfileHeader({ user, me, profileStyle }: Props) {
  const t = useTexts('profile.friends_profile');
  const navigate = useNavigate();
  const goBack = useGoBack();
  // `||` also skips an empty string: a `username` of '' with a `name` of 'Lo' gives 'Lo'. With
  // neither, '' goes on to `NameLine`, which then draws an empty line of the same height.
  const name = user.username || user.name || '';

  // The order is the order of painting: the background lies below the content, and the close
  // button comes last, so the content can't cover it.
  return (
    <View testID="profile-header" style={styles.header}>
      <UserBackgroundImage user={user} />
      <View style={styles.content}>
        <HeaderAvatar user={user} profileStyle={profileStyle} opensEditor={me && !isMinor(user)}>
          {!me && user.state === 'FRIENDS' && (
            <View style={styles.label}>
              <B white style={styles.labelText}>
                {t('friend', 'VÄN')}
              </B>
            </View>
          )}
        </HeaderAvatar>
        <NameLine name={name} userId={user.userId} />
        <View style={styles.rankBar}>
          <PulseDisplay data={user.rank} me={me} />
        </View>
        {me ? (
          <Pressable
            role="button"
            aria-label={t('settings', 'Inställningar')}
            onPress={() => navigate('/account/profile_select')}
            style={styles.settings}
          >
            <Image source={cog} style={styles.cog} />
          </Pressable>
        ) : (
          <RelationControls user={user} name={name} />
        )}
      </View>
      {!me && <ThemeCloseButton onClickClose={goBack} />}
    </View>
  );
}

/**
 * The label starts `rel(20)` above the avatar's lower edge and so overlaps the picture. The name
 * has equal `height` and `lineHeight`, which centres its text, and the fixed height keeps the rank
 * below in place even when the name is empty.
 */
const styles = StyleSheet.create({
  header: { height: profileHeight, overflow: 'hidden' },
  content: { flex: 1, marginTop: headRoom },
  label: {
    position: 'absolute',
    top: avatarSize - rel(20),
    left: rel(20),
    paddingHorizontal: rel(7),
    paddingVertical: rel(2),
    borderRadius: rel(6),
    backgroundColor: baseColors.green,
  },
  labelText: { fontSize: rel(15), lineHeight: rel(19), textTransform: 'uppercase' },
  name: {
    height: rel(32),
    marginTop: rel(10),
    alignSelf: 'center',
    maxWidth: '88%',
    paddingHorizontal: rel(14),
    overflow: 'hidden',
    borderRadius: rel(16),
    fontSize: rel(24),
    lineHeight: rel(32),
    color: baseColors.black,
    textAlign: 'center',
  },
  // Keeps the name readable on a dark background.
  plate: { backgroundColor: 'rgba(255, 255, 255, 0.8)' },
  rankBar: { height: rel(44), alignItems: 'center', justifyContent: 'center' },
  settings: {
    position: 'absolute',
    right: rel(16),
    bottom: rel(42),
    padding: 8,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.7)',
  },
  cog: { width: rel(24), height: rel(24) },
});
