/*
 * Lets the viewer search their friends, tick some and confirm, while it counts the places left in
 * the group. The caller owns the choice: `toggle` and the clean-up effect pass a complete new list
 * to `onChoose`, and nothing changes on screen until it comes back as `chosen`. Only the search
 * text is kept here. The number of places taken, compared with the limit from the store, decides
 * the text about places, which friends are disabled and whether `toggle` adds anybody.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { isFriend } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { rel } from '@/core/deviceMetrics';
import { useUnsaved } from '@/core/life/unsaved';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { unseen } from '@/device/screen/outOfReach';
import { FriendItem, type RowPerson } from '@/friends/parts/FriendItem';
import { RoundSign } from '@/friends/parts/RoundControl';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';
import { TextInput } from '@/ui/fields/TextInput';
import { List } from '@/ui/list/List';
import { PageHead } from '@/ui/pages/PageHead';
import { HandleFriendsInfo } from '@/ui/status/HandleFriendsInfo';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { maxMembersOf } from '../state/limits';
import type { MemberRow } from '../state/membership';
import { ChosenFriends } from './ChosenFriends';

interface Props {
  /** The group's members, and those who were invited earlier. Left out for a new group. */
  members?: MemberRow[];
  /** User ids, in the order in which they were chosen. */
  chosen: string[];
  /**
   * Gets the whole new list, not the difference. An effect depends on this function, so pass a
   * stable one, such as a state setter, to keep the effect from running on each render.
   */
  onChoose: (chosen: string[]) => void;
  instruction: string;
  /**
   * The button is shown only while at least one friend is chosen.
   */
  confirm: { label: string; onPress: () => void };
}

function PlacesLeft({ taken, most }: { taken: number; most: number }) {
  const t = useTexts('create_group.setup_group');
  const values = { users_max: most };
  // Also called with `most` itself for one of the invisible copies, since the largest number gives
  // the longest text of this kind.
  const roomFor = (places_left: number) =>
    t(
      'choose_friends_desc_row2_ver2',
      'Det finns plats för {{places_left}} till medlemmar i den här gruppen',
      { places_left },
    );
  const full = t(
    'choose_friends_desc_row2_ver4',
    'Nu är det fullt! Du kan max ha {{users_max}} medlemmar i en grupp.',
    values,
  );
  // With 10 places, 0 taken says that there is room for 10, 4 taken that there is room for 6 more,
  // 9 that there is room for 1, and 10 or more that the group is full. The check for a full group
  // comes first, so a limit of 0 also reads as full.
  function line() {
    if (taken >= most) return full;
    if (!taken) {
      return t(
        'choose_friends_desc_row2_ver1',
        'Det finns plats för {{users_max}} medlemmar i den här gruppen',
        values,
      );
    }
    return most - taken > 1
      ? roomFor(most - taken)
      : t('choose_friends_desc_row2_ver3', 'Det finns plats för 1 till medlem i den här gruppen.');
  }
  // `Infinity` stands for no limit. The expression is then `false`, and React renders nothing.
  return (
    most < Infinity && (
      <View style={styles.places}>
        <B style={[styles.text, styles.line]}>{line()}</B>
        {/*
         * Invisible copies of the longest texts keep the height. Otherwise the text could become
         * longer when the viewer ticks a friend, and push the list down.
         */}
        {[roomFor(most), full].map((longest) => (
          <B key={longest} aria-hidden style={[styles.text, styles.line, styles.behind, unseen]}>
            {longest}
          </B>
        ))}
      </View>
    )
  );
}

/**
 * `search` must already be in lower case, because only the names are converted here. A match may
 * be anywhere in a name, so "nna" finds "Anna". Missing names are skipped.
 */
const isCalled = ({ username, firstName, lastName, name }: RowPerson, search: string) =>
  [username, firstName, lastName, name].some((one) => one?.toLowerCase().includes(search));

const keyOf = ({ userId }: UserRecord) => userId;

/** Lets the viewer choose friends for a new group, or for one that exists already. */
export function AddFriendsView({ members, chosen, onChoose, instruction, confirm }: Props) {
  const t = useTexts('create_group.setup_group');
  const friends = useAppSelector((state) => currentUser(state)?.friends);
  const most = useAppSelector(maxMembersOf);
  const [search, setSearch] = useState('');
  // Earlier invitations take up places too: 5 rows in `members`, of which 2 are only invited, and
  // 3 chosen friends make 8.
  const taken = (members?.length ?? 0) + chosen.length;
  useUnsaved(chosen.length > 0);
  // Looks at all friends, not at the search result. A search without hits therefore leaves the
  // list empty and doesn't bring up `HandleFriendsInfo`.
  const hasFriends = Object.values(friends ?? {}).some(isFriend);
  const isFull = taken >= most;
  const headline = t('choose_friends', 'Hitta dina vänner!');

  // Friends who are already chosen stay in the list, so that they can be unticked there. Members
  // and people invited earlier are left out.
  const offered = useMemo(
    () =>
      Object.values(friends ?? {}).filter(
        (friend) =>
          isFriend(friend) &&
          !members?.some(({ memberId }) => memberId === friend.userId) &&
          (!search || isCalled(friend, search.toLowerCase())),
      ),
    [friends, members, search],
  );

  // If a friendship has ended while the page was open, or since the draft was begun, that person is
  // no longer chosen.
  useEffect(() => {
    // While `friends` is unknown, everybody is kept; otherwise a saved draft would be emptied
    // before the friends are there. `onChoose` is called only if somebody drops out. Calling it
    // each time would hand over a new array, which would start the effect again without end.
    const left = chosen.filter((id) => !friends || (friends[id] && isFriend(friends[id])));
    if (left.length < chosen.length) onChoose(left);
  }, [friends, chosen, onChoose]);

  // Serves both the list and the strip of chosen friends. Removing works even when the group is
  // full, while adding is then ignored. New ids go last, which keeps the order of choosing.
  function toggle({ userId }: UserRecord) {
    if (chosen.includes(userId)) onChoose(chosen.filter((id) => id !== userId));
    else if (!isFull) onChoose([...chosen, userId]);
  }

  // `flatMap` drops chosen ids that have no record in `friends`. The confirm button floats over
  // the list, so the list's bottom padding lets the last friend be scrolled out from under it.
  return (
    <View style={styles.page}>
      <PageHead style={styles.head}>
        <Text style={styles.text}>{instruction}</Text>
      </PageHead>
      <PlacesLeft taken={taken} most={most} />
      {hasFriends && (
        <ChosenFriends friends={chosen.flatMap((id) => friends?.[id] ?? [])} setSelected={toggle} />
      )}
      <View style={styles.search}>
        <B role="heading" style={styles.headline}>
          {headline}
        </B>
        <View style={styles.field}>
          <TextInput
            aria-label={headline}
            value={search}
            onChangeText={setSearch}
            returnKeyType="search"
            autoCorrect={false}
            autoCapitalize="none"
            style={styles.input}
          />
          <RoundSign icon="search" />
        </View>
      </View>
      <List
        rows={offered}
        keyOf={keyOf}
        usualHeight={84}
        padding={{ bottom: 100 }}
        footer={hasFriends ? null : <HandleFriendsInfo />}
        draw={(friend) => (
          <FriendItem
            friend={friend}
            isCardShare
            noExtraInfo
            isSelected={chosen.includes(friend.userId)}
            disabled={isFull && !chosen.includes(friend.userId)}
            setSelected={toggle}
          />
        )}
      />
      {chosen.length > 0 && (
        <Theme.Button type="long" onPress={confirm.onPress} style={styles.confirm}>
          {confirm.label}
        </Theme.Button>
      )}
    </View>
  );
}

/**
 * In `places`, each text is as wide as the row. The margin of -100% in `behind` pulls each copy
 * back over the visible line, so the row gets the height of the tallest text.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  text: { fontSize: Math.max(13, rel(16)), textAlign: 'center', color: baseColors.black },
  head: { minHeight: 64, justifyContent: 'flex-start', paddingTop: 20, paddingBottom: 0 },
  places: { flexDirection: 'row', marginHorizontal: 16, marginVertical: rel(12) },
  line: { width: '100%' },
  behind: { marginLeft: '-100%' },
  search: {
    gap: 6,
    paddingHorizontal: rel(20),
    paddingVertical: rel(12),
    backgroundColor: 'white',
  },
  headline: { fontSize: rel(22), textAlign: 'center', color: baseColors.black },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingRight: 6,
    borderRadius: 21,
    backgroundColor: baseColors.white,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: 42,
    paddingHorizontal: 16,
    fontSize: 18,
    color: baseColors.black,
  },
  confirm: { position: 'absolute', bottom: 30, alignSelf: 'center' },
});
