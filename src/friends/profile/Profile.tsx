/*
 * Draws a person's profile as tabs in that person's colours. Which tabs there are depends on
 * whether it is the viewer's own profile, on the viewer's age there, and on the friendship
 * elsewhere. The pages in the tabs share one set of props, and the statistics page can also take
 * the trophies away through a callback, which renders the tabs again without them.
 */
import { useCallback, useState, type ComponentType } from 'react';
import { View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { isMinor } from '@/backend/user/isMinor';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { colorStyles } from '@/ui/colorStyles';
import { KeptTabs } from '@/ui/pages/KeptTabs';
import { ErrorBoundary } from '@/ui/status/ErrorBoundary';
import { AccountFriendsView } from '../list/AccountFriendsView';
import { AccountUserView } from '../parts/AccountUserView';
import { Band } from '../parts/Band';
import type { ProfilePageProps } from '../parts/ProfilePageProps';
import { useProfileColors } from '../parts/withColors';
import type { Person } from '../state/selectors';
import { AccountUserProfile } from '../statistics/AccountUserProfile';

/** Tabs of the profile that belong to other features. */
export type ProfilePages = Record<'Groups' | 'Trophies', ComponentType<ProfilePageProps>>;

interface Props {
  user: Person;
  me: boolean;
  pages: ProfilePages;
  firstTab?: string;
  /** How many friend requests, and how many invitations to groups, the viewer hasn't answered. */
  requests?: number;
  invitations?: number;
}

/** Needs another `key` for another viewer, so that its state starts anew. */
export function Profile({ user, me, pages, firstTab, requests, invitations }: Props) {
  const t = useTexts('profile.menu');
  const signedIn = useAppSelector(currentUser);
  const colors = useProfileColors(user);
  // Starts as true, so the tab is there until the statistics page asks to hide it.
  const [hasTrophies, setHasTrophies] = useState(true);
  // Stays the same function between renders, so an effect that depends on it doesn't run again
  // each time.
  const hideTrophies = useCallback((hide: boolean) => setHasTrophies(!hide), []);
  // Has to come after the hooks, which React needs in the same order at each render.
  if (!signedIn) return null;

  // On somebody else's profile this is false, whatever the viewer's age.
  const minor = me && isMinor(signedIn);
  const page = { colors, user, userId: user.userId, me, currentUser: signedIn };
  // A condition that isn't met leaves false in the list, which the filter drops. An adult's own
  // profile has all four tabs, a minor's only Profile and Trophies, a friend's has all but Groups,
  // and a stranger's is like a minor's.
  const tabs = [
    {
      name: 'Profile',
      label: t('item_1', 'Profil'),
      content: <AccountUserProfile {...page} hideTrophies={hideTrophies} />,
    },
    (me ? !minor : user.state === 'FRIENDS') && {
      name: 'Friends',
      label: t('item_2', 'Vänner'),
      badge: requests,
      content: <AccountFriendsView {...page} />,
    },
    me &&
      !minor && {
        name: 'Groups',
        label: t('item_3', 'Grupper'),
        badge: invitations,
        content: <pages.Groups {...page} />,
      },
    hasTrophies && {
      name: 'Trophies',
      label: t('item_4', 'Troféer'),
      content: <pages.Trophies {...page} />,
    },
  ].filter((tab) => !!tab);

  // For a minor the first tab is Trophies, even if `firstTab` names another.
  return (
    <View testID="profile" style={[styles.screen, { backgroundColor: colors.main }]}>
      <ErrorBoundary>
        <AccountUserView userId={user.userId} />
        <Band color={colors.main} />
        <KeptTabs
          tabs={tabs}
          initial={minor ? 'Trophies' : firstTab}
          color={colors.dv}
          groundColor={colors.main}
          activeColor={colors.tx}
          inactiveColor={colors.tx}
          labelStyle={styles.tabBarOptionsLabelStyle}
        />
      </ErrorBoundary>
    </View>
  );
}

const styles = colorStyles();
