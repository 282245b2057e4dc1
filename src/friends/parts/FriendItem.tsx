import { memo, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { openProfile, pictureOf } from '@/backend/user/people';
import { rel, width } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useTexts } from '@/core/texts/texts';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { PICTURE_SIDE, RingedPicture } from '@/ui/people/RingedPicture';
import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { FriendControls } from './FriendControls';
import { reactionImages } from './reactionImages';
import { useShownRelation } from './useShownRelation';

/** What a row reads of a person, whichever service has told of them. */
export interface RowPerson {
  userId?: string;
  /** Outside the search, somebody without one has no row. */
  state?: string;
  username?: string | null;
  firstName?: string | null;
  lastName?: string | null;
  profileImage?: string | null;
  profile?: { imageUrl?: string | null } | null;
  jury?: number | null;
  collecting?: string | null;
  reaction?: number | string | null;
  /** Marks an entry of the old social network, which has only a `name` and a `picture`. */
  id?: string | number;
  name?: string | null;
  picture?: string | null;
}

/** An operation that gives or resolves with false has failed: the row goes back to its entry. */
interface Props<Person> {
  friend: Person;
  mode?: string;
  /** Ends in the person's reaction. */
  isFeed?: boolean;
  /** Selects instead of opening. */
  isCardShare?: boolean;
  isSelected?: boolean;
  setSelected?: (friend: Person) => void;
  /** Only shows: no controls, and no press. */
  newCard?: boolean;
  /** No controls; the row takes its press all the same. */
  disabled?: boolean;
  /** Leaves out what the person collects. */
  noExtraInfo?: boolean;
  colors?: ProfileColors;
  /** Added to the avatar's circle. */
  border?: StyleProp<ViewStyle>;
  /** Stands under the row, and goes with it. */
  divider?: ReactNode;
  currentUser?: { userId: string } | null;
  /** Called before a profile opens. */
  specialClose?: () => void;
  addFriend?: (friend: Person) => unknown;
  acceptFriendRequest?: (userId: string) => unknown;
  deleteFriendRequest?: (userId: string) => unknown;
}

function Row<Person extends RowPerson>(props: Props<Person>) {
  const { friend, isFeed, isCardShare, isSelected = false, newCard, colors, addFriend } = props;
  const t = useTexts();
  const { state, isPressed, press } = useShownRelation(friend);
  const isSearch = props.mode === 'search';
  if (!state && !isSearch) return null;

  const { userId = '', id, firstName, lastName, collecting } = friend;
  const name = (id ? friend.name : friend.username) ?? '';
  const fullName = !id && firstName && lastName ? `${firstName} ${lastName}` : '';
  const ink = { color: colors?.tx ?? baseColors.black };
  const select = () => props.setSelected?.(friend);

  function openFriendDetails() {
    props.specialClose?.();
    if (userId && userId !== props.currentUser?.userId) openProfile(userId);
    else void getHistory().navigate?.('/account');
  }

  function end() {
    if (newCard || props.disabled || isPressed) return null;
    if (isCardShare) {
      const spoken = t('profile.friends.select', 'Välj {{name}}', { name });
      return (
        <Pressable
          role="checkbox"
          aria-checked={isSelected}
          aria-label={spoken}
          onPress={select}
          style={styles.selection}
        >
          {isSelected && (
            <RenderIcon name="check-alt" size={rel(20)} color={colors?.main ?? baseColors.black} />
          )}
        </Pressable>
      );
    }
    if (isFeed) {
      const picture = reactionImages[Number(friend.reaction)];
      const spoken = t('profile.friends.open', 'Visa {{name}}', { name });
      return (
        <Pressable
          role="button"
          aria-label={spoken}
          onPress={openFriendDetails}
          style={styles.reaction}
        >
          {!!picture && <Image testID="reaction" source={picture} style={styles.fill} />}
        </Pressable>
      );
    }
    const asked = id ? 'FRIENDS' : 'REQUEST_SENT';
    return (
      <FriendControls
        state={state}
        name={name}
        isSearch={isSearch}
        colors={colors}
        onAdd={addFriend && (() => void press(asked, () => addFriend(friend)))}
        onAccept={() => void press('FRIENDS', () => props.acceptFriendRequest?.(userId))}
        onDelete={() => void press(undefined, () => props.deleteFriendRequest?.(userId))}
        onOpen={openFriendDetails}
      />
    );
  }

  const person = (
    <>
      <RingedPicture
        picture={id ? friend.picture : pictureOf(friend)}
        jury={friend.jury}
        border={props.border}
      />
      <View style={styles.texts}>
        <B numberOfLines={1} style={[styles.name, ink]}>
          {name}
        </B>
        <Text numberOfLines={1} style={[styles.small, styles.fullName, ink]}>
          {fullName}
        </Text>
        {isCardShare && !props.noExtraInfo && !!collecting?.trim() && (
          <View style={styles.collecting}>
            <B style={[styles.small, ink]}>{t('cards.giveaway.user_collect', 'Samlar på:')}</B>
            <Text style={[styles.small, ink]}>{collecting}</Text>
          </View>
        )}
      </View>
    </>
  );

  return (
    <>
      <View testID="friend-row" style={styles.row}>
        {newCard || isSearch ? (
          <View style={styles.person}>{person}</View>
        ) : (
          <Pressable
            role={isCardShare ? 'button' : 'link'}
            onPress={isCardShare ? select : openFriendDetails}
            style={styles.person}
          >
            {person}
          </Pressable>
        )}
        {end()}
      </View>
      {props.divider}
    </>
  );
}

/** Another viewer in any list of people. It knows no store: its host hands it the operations. */
// `memo` forgets that a component is generic.
export const FriendItem = memo(Row) as typeof Row;

const REACTION = (width - 100) / 9.6;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: rel(20), paddingRight: rel(13) },
  person: { flex: 1, flexDirection: 'row', paddingTop: 10, paddingBottom: 14 },
  fill: { flex: 1 },
  texts: { flex: 1, justifyContent: 'center', paddingLeft: rel(16), paddingRight: rel(6) },
  name: { fontSize: Math.max(15, rel(22 * Math.min(1, width / 430))) },
  small: { fontSize: 14 },
  fullName: { opacity: 0.8 },
  collecting: { marginTop: 6 },
  reaction: { width: REACTION, height: REACTION, margin: 7 },
  selection: {
    alignSelf: 'flex-start',
    alignItems: 'center',
    justifyContent: 'center',
    width: rel(40),
    height: rel(40),
    marginTop: 10 + (PICTURE_SIDE - rel(40)) / 2,
    marginRight: 7,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: baseColors.gray,
    backgroundColor: 'white',
  },
});
