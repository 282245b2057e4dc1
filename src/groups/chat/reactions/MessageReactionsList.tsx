/*
 * Shows a card that slides up over the chat and lists each member who reacted to a message, with
 * the picture of their reaction. The message is looked up in the store by its id, so a reaction
 * that arrives while the card is open appears at once. Its text is merged into one entry per
 * member, and each row then finds its own person in the store.
 */
import { useEffect, useMemo, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { height } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { reactionImages } from '@/friends/parts/reactionImages';
import { reactionName } from '@/friends/parts/reactionNames';
import { personOf } from '@/friends/state/selectors';
import { CrossButton } from '@/ui/controls/CrossButton';
import { VeiledLayer } from '@/ui/modal/VeiledLayer';
import { Image } from '@/ui/pictures/Image';
import { UserListItem } from '../../parts/UserListItem';
import { chatOf } from '../../state/chat/chatSlice';
import { isInGroup } from '../../state/chat/news';
import { mergedReactions } from './mergedReactions';

/**
 * These two are constants so that the selector below returns the same object each time. A new
 * literal on each run would look like a change and render the row again after every update of the
 * store.
 */
const GONE = { deleted: true };
const UNKNOWN = {};

/**
 * A component of its own because each row needs a hook for its person, and hooks can't be called
 * in a loop. Membership is checked first: someone who has left the group is shown as deleted, even
 * if the store still knows them. A member who isn't in the store yet gets the empty `UNKNOWN`.
 */
function Reacting(props: { groupId: string; memberId: string; children: ReactNode }) {
  const { groupId, memberId, children } = props;
  const person = useAppSelector((state) =>
    isInGroup(state, groupId, memberId) ? (personOf(state, memberId) ?? UNKNOWN) : GONE,
  );
  return <UserListItem friend={person}>{children}</UserListItem>;
}

interface Props {
  groupId: string;
  messageId: string;
  onPressClose: () => void;
}

/** Who has reacted to a message, and how. */
export function MessageReactionsList({ groupId, messageId, onPressClose }: Props) {
  const t = useTexts('chat.reactions');
  // Selects the bare text, which compares equal as long as it doesn't change. Selecting the merged
  // list would give a new array on each run. If the message is no longer held, the text is
  // undefined and the list empty.
  const text = useAppSelector(
    (state) => chatOf(state, groupId).messages.find(({ id }) => id === messageId)?.reactions,
  );
  const reactions = useMemo(() => [...mergedReactions(text)], [text]);

  // Starts a full screen height below its place, and moves to 0 in 250 ms once mounted.
  const below = useSharedValue(height);
  useEffect(() => below.set(withTiming(0, { duration: 250 })), [below]);
  const sliding = useAnimatedStyle(() => ({ transform: [{ translateY: below.get() }] }));

  return (
    <VeiledLayer name={t('title', 'Reaktioner')} onClose={onPressClose} style={styles.veil}>
      <Animated.View style={[styles.card, sliding]}>
        <CrossButton
          size={12}
          color="white"
          reach={8}
          onPress={onPressClose}
          style={styles.cross}
        />
        <ScrollView tabIndex={0} role="list">
          {reactions.map(([memberId, code]) => (
            <View key={memberId} role="listitem">
              <Reacting {...{ groupId, memberId }}>
                <Image
                  accessible
                  source={reactionImages[code]}
                  alt={reactionName(code)}
                  style={styles.picture}
                />
              </Reacting>
            </View>
          ))}
        </ScrollView>
      </Animated.View>
    </VeiledLayer>
  );
}

/**
 * The card fills the veil but for its margins, so a long list scrolls inside it. The space of 50
 * at the top keeps the first row clear of the cross, which ends at 16 + 30 = 46.
 */
const styles = StyleSheet.create({
  veil: { alignItems: 'stretch', overflow: 'hidden' },
  card: {
    flex: 1,
    marginHorizontal: 16,
    marginVertical: 90,
    paddingTop: 50,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: 'white',
  },
  cross: {
    position: 'absolute',
    top: 16,
    right: 16,
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: '#8C8C8C',
  },
  picture: { width: 32, height: 32 },
});
