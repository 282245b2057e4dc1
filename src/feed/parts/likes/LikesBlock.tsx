/*
 * Draws the row of reactions under a post. `likesOf` joins the post's likes, the viewer's friends
 * and the reaction kept in the store into everything the row shows. A choice in `ReactionBlock`
 * comes back through `react`, which sends it, and once the viewer's own reaction is known their
 * face replaces the button. Pressing the stack of faces opens a dialog with all the friends who
 * have reacted.
 */
import { use, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { pictureOf } from '@/backend/user/people';
import { rel, width } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { textsOf, useTexts } from '@/core/texts/texts';
import { screenReader } from '@/device/screen/screenReader';
import { FriendItem } from '@/friends/parts/FriendItem';
import { ownReaction } from '@/friends/parts/reactionNames';
import { Pressable } from '@/ui/controls/Pressable';
import { AboveBar } from '@/ui/modal/AboveBar';
import { BoxDialog } from '@/ui/modal/BoxDialog';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import type { FeedPost } from '../../state/posts';
import { sendAddLike } from '../../state/responses';
import { friendsMap } from '../../state/selectors';
import { INSET, looks, RULE } from '../looks';
import { PostPlaceContext } from '../postPlace';
import { useUnlessMinor } from '@/signin/parts/useUnlessMinor';
import { Face } from './Face';
import { likesOf, type Reactor } from './likesOf';
import { ReactionBlock } from './ReactionBlock';

/**
 * Gets everyone in `others`, including those already in the stack, but not the viewer.
 */
const ReactedFriendsList = ({ friends }: { friends: Reactor[] }) => (
  <ScrollView contentContainerStyle={styles.list}>
    {friends.map((friend) => (
      <FriendItem key={friend.userId} friend={friend} isFeed />
    ))}
  </ScrollView>
);

/**
 * Under a post: the friends who have reacted, the number of all reactions, and the viewer's own
 * reaction or the button for it.
 */
export function LikesBlock({ post }: { post: FeedPost }) {
  const t = useTexts('startpage.feed_content');
  const dispatch = useDispatch();
  const unlessMinor = useUnlessMinor();
  const place = use(PostPlaceContext);
  const friends = useAppSelector(friendsMap);
  const viewerId = useAppSelector(({ user }) => user.currentUserId ?? '');
  // Undefined until a reaction to this post is stored. It lets the row show the choice before the
  // post's own likes include it.
  const given = useAppSelector(({ feed }) => feed.reactions[post.key]?.code);
  // The key of the post whose list of friends is open. This row may later be used for another post,
  // which must not show the list.
  const [listed, list] = useState<string>();
  const ownFace = useRef<View>(null);
  // Clearing state during rendering makes React render again at once, before the old list can be
  // seen under the new post. The condition is false the second time, so this can't loop.
  if (listed && listed !== post.key) list(undefined);

  const { count, own, others, stack, more } = likesOf(post, friends, viewerId, given);
  // Only on the start page does the viewer's own post lose the reaction button.
  const isOwnPost = post.userId === viewerId && place === 'start';
  // Must stay below the hooks, which have to run in the same order on every render. `others` holds
  // only friends, so the row is left out even if `count` is above 0.
  if (isOwnPost && !others.length) return null;

  const react = (code: number) =>
    unlessMinor(() => {
      // The request isn't awaited. The screen reader gets a function and not the element, because
      // `ownFace` is empty until the face has been rendered.
      void dispatch(sendAddLike(post, code, place));
      // The viewer's face takes the button's place.
      screenReader.leadTo(() => ownFace.current);
    });
  const unit = count === 1 ? t('reaction', 'reaktion') : t('reactions', 'reaktioner');
  const listName = t('friends_reacted', 'Vänner som har reagerat');
  // `false` when nobody is left over, so that neither the label nor the row mentions more friends.
  // With five friends and the viewer, `more` is 6 − 4 = 2 and the text is "+2 vänner".
  const plus = more > 0 && `+${more} ${t('friends', 'vänner')}`;

  // Only the last face in the stack has a badge, as the next face would cover the others, and only
  // if that friend has a picture. The key on `ReactionBlock` gives it new state when the row
  // passes to another post, so an open drawer or a choice doesn't go along.
  return (
    <View style={styles.row}>
      {stack.length > 0 && (
        <Pressable
          role="button"
          aria-label={plus ? `${listName}, ${plus}` : listName}
          onPress={() => unlessMinor(() => list(post.key))}
          style={styles.stack}
        >
          {stack.map((friend, index) => (
            <View key={index} style={index > 0 && styles.overlapping}>
              <Face
                person={friend}
                reaction={
                  index === stack.length - 1 && pictureOf(friend) ? friend.reaction : undefined
                }
              />
            </View>
          ))}
          {plus && (
            <B numberOfLines={2} style={[looks.quiet, styles.plus]}>
              {plus}
            </B>
          )}
        </Pressable>
      )}
      <Text numberOfLines={2} style={[looks.quiet, styles.count, !count && styles.none]}>
        {`${count || t('none', 'Inga')} ${unit}`}
      </Text>
      {!isOwnPost &&
        (own ? (
          <View
            ref={ownFace}
            accessible
            role="img"
            aria-label={ownReaction(own.reaction)}
            tabIndex={-1}
          >
            <Face person={own} reaction={own.reaction} />
          </View>
        ) : (
          <ReactionBlock key={post.key} onReaction={react} />
        ))}
      {listed === post.key && (
        <AboveBar>
          <BoxDialog
            title={listName}
            closeLabel={textsOf('general')('go_back', 'Gå tillbaka')}
            veil="rgba(0, 0, 0, 0.8)"
            onClose={() => list(undefined)}
          >
            <ReactedFriendsList friends={others} />
          </BoxDialog>
        </AboveBar>
      )}
    </View>
  );
}

/**
 * Whether everything in the row must be closer together. On a small phone, four faces and the texts
 * beside them would otherwise push the button out of the post.
 */
const isTight = width < 375;

/**
 * Counted at the face size of 40, four faces take 40 + 3 × 20 = 100 in a tight row and 40 + 3 × 25
 * = 115 in others.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: isTight ? 6 : rel(12),
    height: 65,
    marginHorizontal: INSET,
    paddingBottom: 4,
    borderTopWidth: 1,
    borderTopColor: RULE,
  },
  stack: { flexDirection: 'row', alignItems: 'center' },
  overlapping: { marginLeft: isTight ? -20 : -15 },
  plus: { maxWidth: rel(62), marginLeft: isTight ? 8 : rel(20) },
  count: { flex: 1 },
  none: { fontFamily: 'Kanto-Bold' },
  list: { paddingBottom: 16 },
});
