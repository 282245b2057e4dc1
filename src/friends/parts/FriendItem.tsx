import { memo, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { openProfile, pictureOf, type Somebody } from '@/backend/user/people';
import { rel, width } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useTexts } from '@/core/texts/texts';
import { baseColors, type ProfileColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { PersonRow } from '@/ui/people/PersonRow';
import { PICTURE_SIDE, RingedPicture } from '@/ui/people/RingedPicture';
import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { FriendControls } from './FriendControls';
import { reactionImages } from './reactionImages';
import { reactionName } from './reactionNames';
import { useShownRelation } from './useShownRelation';

/** What a row needs to know about a person. No service sends all of it. */
export interface RowPerson extends Somebody {
  userId?: string;
  /**
   * The relation to the viewer, such as FRIENDS. Without one, somebody has no row in lists of
   * friends and requests.
   */
  state?: string;
  jury?: number | null;
  collecting?: string | null;
  reaction?: number | string | null;
  /**
   * If there is an `id`, `FriendItem` shows `name` instead of `username`. This is for friends from
   * a social network that the app once used: they have no `username`.
   */
  id?: string | number;
  name?: string | null;
}

/**
 * `addFriend`, `acceptFriendRequest` and `deleteFriendRequest` return false, or resolve with it, if
 * the call has failed. The row then shows the friendship as it was before the press.
 */
interface Props<Person> {
  friend: Person;
  mode?: string;
  /** Shows the person's reaction to a post, at the end of the row. */
  isFeed?: boolean;
  /** A press selects the person instead of opening the profile. */
  isCardShare?: boolean;
  isSelected?: boolean;
  setSelected?: (friend: Person) => void;
  /** Only shows the person: the row has no buttons, and can't be pressed. */
  newCard?: boolean;
  /** Hides the buttons. The row itself can still be pressed. */
  disabled?: boolean;
  /** Leaves out which cards the person collects. */
  noExtraInfo?: boolean;
  colors?: ProfileColors;
  /** Added to the style of the avatar's circle. */
  border?: StyleProp<ViewStyle>;
  /** Shown under the row, and hidden with it. */
  divider?: ReactNode;
  currentUser?: { userId: string } | null;
  /** Called before a profile opens. No list passes it today. */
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
  if (!state && !isSearch && !isCardShare) return null;

  const { userId = '', id, collecting } = friend;
  const name = (id ? friend.name : friend.username) ?? '';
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
      const code = Number(friend.reaction);
      const picture = reactionImages[code];
      const open = t('profile.friends.open', 'Visa {{name}}', { name });
      return (
        <Pressable
          role="button"
          aria-label={picture ? `${open}, ${reactionName(code)}` : open}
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

  const picture = id ? friend.picture : pictureOf(friend);
  const onPress = isCardShare ? select : openFriendDetails;
  return (
    <>
      <PersonRow
        testID="friend-row"
        person={id ? { username: name } : friend}
        picture={<RingedPicture picture={picture} jury={friend.jury} border={props.border} />}
        role={isCardShare ? 'button' : 'link'}
        onPress={newCard || isSearch ? undefined : onPress}
        look={{ ...look, username: [look.username, ink], fullName: [look.fullName, ink] }}
        below={
          isCardShare &&
          !props.noExtraInfo &&
          !!collecting?.trim() && (
            <View style={styles.collecting}>
              <B style={[styles.small, ink]}>{t('cards.giveaway.user_collect', 'Samlar på:')}</B>
              <Text style={[styles.small, ink]}>{collecting}</Text>
            </View>
          )
        }
      >
        {end()}
      </PersonRow>
      {props.divider}
    </>
  );
}

/**
 * A person's row, for example in a list of friends. It makes no calls: the list passes in what the
 * buttons do.
 */
// `memo` loses the type parameter, so `as` gives it back.
export const FriendItem = memo(Row) as typeof Row;

const REACTION = (width - 100) / 9.6;

const look = StyleSheet.create({
  row: { paddingLeft: rel(20), paddingRight: rel(13) },
  person: { alignItems: 'stretch', paddingTop: 10, paddingBottom: 14 },
  names: { paddingLeft: rel(16), paddingRight: rel(6) },
  username: { fontSize: Math.max(15, rel(22 * Math.min(1, width / 430))) },
  fullName: { fontSize: 14, opacity: 0.8 },
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  small: { fontSize: 14 },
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
