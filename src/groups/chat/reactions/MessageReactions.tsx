/*
 * Draws the pill with the reactions to one message, and gives a screen reader the same content as
 * a single label.
 */
import { StyleSheet } from 'react-native';

import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { reactionImages } from '@/friends/parts/reactionImages';
import { ownReaction, reactionName } from '@/friends/parts/reactionNames';
import { Pressable } from '@/ui/controls/Pressable';
import { Picture } from '@/ui/pictures/Picture';
import { Text } from '@/ui/text/Text';

interface Props {
  /**
   * From the id of a member to the code of their reaction, so each member counts once.
   */
  reactions: Map<string, number>;
  /** At the left side of the bubble, for the viewer's own messages. */
  left?: boolean;
  onPress: () => void;
}

/** Each picture once, and then how many further reactions there are, as in "+2". */
export function MessageReactions({ reactions, left, onPress }: Props) {
  const t = useTexts('chat.reactions');
  // A `Set` keeps the order in which values were added, so the pictures follow the order of the
  // map. Codes 1, 1 and 3 give the pictures 1 and 3, and `more` is 3 - 2 = 1, shown as "+1".
  const codes = [...new Set(reactions.values())];
  const more = reactions.size - codes.length;
  // Undefined if the viewer hasn't reacted.
  const own = useAppSelector(({ user }) => reactions.get(user.currentUserId ?? ''));
  // Entries that don't apply are false or undefined here, and are filtered out before the label is
  // joined. The total comes before the names, because the pictures alone don't tell it.
  const spoken = [
    t('title', 'Reaktioner'),
    reactions.size,
    ...codes.map(reactionName),
    more > 0 && `+${more}`,
    own && ownReaction(own),
  ];
  return (
    <Pressable
      role="button"
      aria-label={spoken.filter(Boolean).join(', ')}
      hitSlop={8}
      onPress={onPress}
      style={[styles.pill, left ? styles.left : styles.right]}
    >
      {codes.map((code) => (
        <Picture key={code} source={reactionImages[code]} style={styles.picture} />
      ))}
      {more > 0 && <Text style={styles.more}>{`+${more}`}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    height: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 1,
    marginTop: -6,
    padding: 2,
    borderRadius: 10,
    backgroundColor: 'white',
    boxShadow: '0 1px 3px rgba(14, 19, 64, 0.2)',
  },
  left: { alignSelf: 'flex-start', marginLeft: 8 },
  right: { alignSelf: 'flex-end', marginRight: 8 },
  picture: { width: 16, height: 16 },
  more: { marginHorizontal: 2, fontSize: 10, color: '#949494' },
});
