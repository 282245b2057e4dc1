import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { openProfile, pictureOf } from '@/backend/user/people';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import type { RowPerson } from '@/friends/parts/FriendItem';
import { baseColors } from '@/ui/colorStyles';
import { RingedPicture } from '@/ui/people/RingedPicture';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';

interface Props {
  friend?: RowPerson & { deleted?: boolean };
  /** Picture and names lead to the profile. */
  clickable?: boolean;
  /** Controls at the row's end. */
  children?: ReactNode;
}

/** A member of a group in a list. Until the names have come, two bars stand for them. */
export function UserListItem({ friend, clickable, children }: Props) {
  const t = useTexts('chat.chat_feed');
  if (!friend) return null;
  const { userId, firstName, lastName, deleted } = friend;
  const name = friend.username || friend.name || '';
  const fullName = firstName && lastName ? `${firstName} ${lastName}` : '';
  const isLoading = !name && !firstName && !lastName;

  const person = (
    <>
      <RingedPicture jury={friend.jury} picture={pictureOf(friend)} />
      <View style={styles.names}>
        {isLoading &&
          !deleted &&
          [styles.long, styles.short].map((bar, i) => <View key={i} style={[styles.bar, bar]} />)}
        {!isLoading && (
          <B numberOfLines={1} style={styles.name}>
            {name}
          </B>
        )}
        {!!fullName && (
          <Text numberOfLines={1} style={styles.fullName}>
            {fullName}
          </Text>
        )}
        {!!deleted && <Text style={styles.former}>{t('former', 'Tidigare Medlem')}</Text>}
      </View>
    </>
  );

  return (
    <View testID="member-row" style={styles.row}>
      {clickable && userId && !deleted ? (
        <Pressable role="link" onPress={() => openProfile(userId)} style={styles.person}>
          {person}
        </Pressable>
      ) : (
        <View style={styles.person}>{person}</View>
      )}
      {!(clickable && deleted) && children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 18 },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingVertical: 10 },
  names: { flex: 1, height: 54, justifyContent: 'center', marginLeft: 10, marginRight: 6 },
  name: { fontSize: Math.max(15, rel(19)), color: baseColors.black },
  fullName: { fontSize: 14, color: baseColors.darkgray },
  former: { fontSize: 16, fontStyle: 'italic', color: '#6b6b6b' },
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
