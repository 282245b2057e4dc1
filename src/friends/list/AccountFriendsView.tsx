/*
 * Draws the friends page of a profile, be it the viewer's own or somebody else's. An effect
 * dispatches a request for the friends, and the page reads them from `user`. `friendRows` joins
 * them with the followed artists and hosts into one flat array, which `List` shows by calling
 * `draw` for a row. Presses on a person's buttons go back to the store through
 * `useFriendOperations`.
 */
import { useCallback, useEffect, useEffectEvent, useMemo } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts, type Texts } from '@/core/texts/texts';
import { List } from '@/ui/list/List';
import { SectionHeadline } from '@/ui/text/SectionHeadline';
import { FriendItem } from '../parts/FriendItem';
import type { ProfilePageProps } from '../parts/ProfilePageProps';
import { refreshFriends } from '../state/getFriends';
import { getPalvoUserFriends } from '../state/getPalvoUser';
import { AddFriendsButton } from './AddFriendsButton';
import { ArtistFriendItem } from './ArtistFriendItem';
import { getArtistFriends } from './artistFriends';
import { friendRows, type Row, type Section } from './friendRows';
import { useFriendOperations } from './useFriendOperations';

/**
 * The headings of the list. `name` is the friend whose list it is, or false for the viewer's own.
 */
function headings(t: Texts, name: string | false): Record<Section, string> {
  const Request = t('requests', 'Vänförfrågningar');
  if (name === false) {
    return {
      Request,
      Friend: t('my_friends', 'Dina vänner'),
      Artist: t('artist_friends', 'Dina artistvänner'),
      Profile: t('profile_friends', 'Dina Kvintovänner'),
    };
  }
  // The name is filled into the text, so "Vera" gives "Veras vänner".
  return {
    Request,
    Friend: t('friend_friends', '{{name}}s vänner', { name }),
    Artist: t('friend_artistfriends', '{{name}}s artistvänner', { name }),
    Profile: t('friend_profilefriends', '{{name}}s kvintovänner', { name }),
  };
}

/**
 * These stand outside the component, so `List` gets the same functions at each drawing.
 */
const keyOf = ({ key }: Row) => key;
const kindOf = ({ kind }: Row) => kind;
const sticks = ({ kind }: Row) => kind === 'heading';

/** The tab "Vänner": friends, requests, and the artists and hosts that somebody follows. */
export function AccountFriendsView({ user, me, colors, currentUser }: ProfilePageProps) {
  const t = useTexts('profile.friends');
  const dispatch = useDispatch();
  const reconnections = useReconnections('palvo', 'friends');
  const { addFriend, acceptFriendRequest, deleteFriendRequest } = useFriendOperations();
  const artists = useAppSelector(getArtistFriends);
  const { userId, friends, feedUnfollowing } = user;
  // False on the viewer's own profile, which is what `headings` tests for. Otherwise `||` skips an
  // empty first name as well as a missing one, so the result is a name that can be shown.
  const name = !me && (user.firstName || user.username || t('my_friend', 'Min vän'));
  const ownId = currentUser.userId;

  // An effect event reads the latest `me` and `user` without being a dependency. So a changed
  // `user` record does not start another request by itself; only another `userId` or a
  // reconnection does.
  const ask = useEffectEvent(
    () => void (me ? dispatch(refreshFriends()) : dispatch(getPalvoUserFriends(user))),
  );
  useEffect(() => ask(), [userId, reconnections]);
  // The cleanup runs when the page turns to another user and when it unmounts, so an open keyboard
  // does not stay behind.
  useEffect(() => () => Keyboard.dismiss(), [userId]);

  // Everybody in the line-up counts as followed unless listed in `feedUnfollowing`. With the ids
  // 1, 2 and 3 and a list of [2], 1 and 3 remain; without a list, all three do.
  const rows = useMemo(() => {
    const followed = artists.filter(({ id }) => !feedUnfollowing?.includes(id));
    return friendRows(Object.values(friends ?? {}), followed);
  }, [artists, friends, feedUnfollowing]);

  const draw = useCallback(
    (row: Row) => {
      const divider = <View style={[styles.divider, { backgroundColor: colors.tx }]} />;
      switch (row.kind) {
        case 'add':
          return <AddFriendsButton colors={colors} />;
        case 'heading':
          return (
            <SectionHeadline
              backgroundStyle={{ backgroundColor: colors.main }}
              textStyle={{ fontSize: rel(24), color: colors.tx }}
            >
              {headings(t, name)[row.section]}
            </SectionHeadline>
          );
        // On the viewer's own list `addFriend` is left out, so a state without buttons of its own
        // gets no add button either. The divider goes in as a prop because it must vanish together
        // with a hidden row.
        case 'person':
          return (
            <FriendItem
              // After a press, a row shows no buttons. So an accepted request gets a new row, which
              // has the button of a friend.
              key={row.friend.state}
              friend={row.friend}
              currentUser={{ userId: ownId }}
              addFriend={me ? undefined : addFriend}
              {...{ colors, divider, acceptFriendRequest, deleteFriendRequest }}
            />
          );
        case 'artist':
          return (
            <>
              <ArtistFriendItem artist={row.artist} colors={colors} />
              {divider}
            </>
          );
        case 'gap':
          return <View style={{ height: rel(40), backgroundColor: colors.light }} />;
        case 'end':
          return <View style={{ height: rel(80) }} />;
      }
    },
    [t, name, me, ownId, colors, addFriend, acceptFriendRequest, deleteFriendRequest],
  );

  // Missing `friends` means that the list is still filling. An empty object counts as filled, and
  // then the page still has its add button.
  return (
    <List
      name="friends"
      isFilling={!friends}
      usualHeight={85}
      padding={ROOM}
      {...{ rows, keyOf, kindOf, sticks, draw }}
    />
  );
}

const ROOM = { bottom: 80 };

const styles = StyleSheet.create({
  divider: { width: '92%', height: 1, alignSelf: 'center', opacity: 0.2 },
});
