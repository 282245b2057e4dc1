/*
 * Turns a person into a `PersonRow` with a ringed picture, and adds what the row shows below the
 * name. A former member gets a line that says so, and somebody without any name yet gets two grey
 * bars. The caller's buttons are passed through as children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { openProfile, pictureOf } from '@/backend/user/people';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { italics } from '@/device/screen/loadFonts';
import type { RowPerson } from '@/friends/parts/FriendItem';
import { PersonRow } from '@/ui/people/PersonRow';
import { RingedPicture } from '@/ui/people/RingedPicture';
import { Text } from '@/ui/text/Text';

interface Props {
  friend?: RowPerson & { deleted?: boolean };
  /** A press on the picture or the name opens the profile. */
  clickable?: boolean;
  /** Buttons at the end of the row. */
  children?: ReactNode;
}

/** A member in a list. Until the name is loaded, two bars show instead. */
export function UserListItem({ friend, clickable, children }: Props) {
  const t = useTexts('chat.chat_feed');
  // Comes after `useTexts`, because React needs the same hooks at each drawing, with or without a
  // friend.
  if (!friend) return null;
  const { userId, firstName, lastName, deleted } = friend;
  const name = friend.username || friend.name || '';
  // One name of any kind is enough: a person with just a `firstName` gets no bars. For a deleted
  // member this isn't looked at, so their row doesn't seem to be loading for ever.
  const isLoading = !name && !firstName && !lastName;

  const bars = [styles.long, styles.short].map((bar, i) => (
    <View key={i} style={[styles.bar, bar]} />
  ));
  return (
    <PersonRow
      testID="member-row"
      person={{ ...friend, username: name }}
      picture={<RingedPicture jury={friend.jury} picture={pictureOf(friend)} />}
      onPress={clickable && userId && !deleted ? () => openProfile(userId) : undefined}
      look={look}
      below={
        deleted ? (
          <Text style={styles.former}>{t('former', 'Tidigare Medlem')}</Text>
        ) : (
          isLoading && bars
        )
      }
    >
      {children}
    </PersonRow>
  );
}

/**
 * Handed to `PersonRow` as its styles. The username shrinks with the screen, but not below 15.
 */
const look = StyleSheet.create({
  row: { paddingHorizontal: 18 },
  person: { paddingVertical: 10 },
  names: { height: 54, marginLeft: 10, marginRight: 6 },
  username: { fontSize: Math.max(15, rel(19)) },
  fullName: { fontSize: 14 },
});

const styles = StyleSheet.create({
  former: { ...italics, fontSize: 16, color: '#6b6b6b' },
  bar: {
    height: 14,
    maxWidth: '100%',
    marginVertical: 3,
    borderWidth: 1,
    borderRadius: 7,
    borderColor: '#ccc',
  },
  long: { width: 200 },
  short: { width: 120 },
});
