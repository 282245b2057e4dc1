/*
 * Draws a reaction in one of two forms, chosen by the post's type. Types in the table of cries
 * become a speech bubble with a small picture, placed right for the viewer and left for others.
 * Everything else becomes a card with a guess at the winner, whose contestant is looked up in the
 * lineup. The bubble works out its own side and signature, while the card leaves its placing to
 * `UserCard`.
 */
import { StyleSheet, View } from 'react-native';

import { fullName } from '@/backend/user/people';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts, type Texts } from '@/core/texts/texts';
import { isFromSeason } from '@/lineup/state/isFromSeason';
import { Picture } from '@/ui/pictures/Picture';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { winnerIn } from '../../state/postContents';
import { looks } from '../looks';
import type { PostProps } from './FeedCard';
import { UserCard, useSender, You } from './UserCard';

/**
 * The keys are post types. Adding one here is enough to turn that type into a bubble, since
 * `ReactionItem` looks in this table to choose the form. The texts are functions because the
 * translations are at hand only while a component renders.
 */
const cries: Record<string, { picture: number; text: (t: Texts) => string }> = {
  REACTION_CLAP: {
    picture: require('@/assets/img/feed/icon_CLAP.png'),
    text: (t) => t('bravo', 'Bravo!'),
  },
  REACTION_BLOWN: {
    picture: require('@/assets/img/feed/icon_BLOWN.png'),
    text: (t) => t('mind_blown', '*mind blown*'),
  },
  REACTION_CRY: {
    picture: require('@/assets/img/feed/icon_CRY.png'),
    text: (t) => t('cry', 'Ååh, jag gråter!'),
  },
};

function Bubble({ post }: PostProps) {
  const t = useTexts('startpage.feed_content');
  const { sender, self } = useSender(post);
  // Destructuring would throw for a type that has no cry, so a bubble may be drawn only after the
  // `in` test in `ReactionItem`.
  const { picture, text } = cries[post.type];
  return (
    <View style={self ? styles.right : styles.left}>
      <View style={[looks.edge, styles.bubble]}>
        <Picture source={picture} style={styles.small} />
        <B semi style={looks.body}>
          {text(t)}
        </B>
        <Picture
          source={require('@/assets/img/feed/corner.png')}
          style={[styles.tail, self ? styles.ownTail : styles.othersTail]}
        />
      </View>
      {self && <You />}
      {!self && sender && (
        <Text numberOfLines={1} style={[looks.quiet, styles.name]}>
          <B>{sender.username}</B>
          {fullName(sender) ? ` • ${fullName(sender)}` : ''}
        </Text>
      )}
    </View>
  );
}

function Winner({ post }: PostProps) {
  const t = useTexts('startpage.feed_content');
  const id = winnerIn(post.content);
  // The contestant is sought only if `isFromSeason` accepts the post's time. A post that fails the
  // test, or an id that isn't in the lineup, gives undefined, and the card then falls back to the
  // sentence without song and artist.
  const contestant = useAppSelector((state) =>
    isFromSeason(state, post.createdAt)
      ? state.lineup.contestants.find(({ contestant_id }) => contestant_id === id)
      : undefined,
  );
  // The sentence is in the first person, and `isUnsigned` keeps "du" from being added under the
  // viewer's own.
  return (
    <UserCard post={post} hasTime isUnsigned>
      <Picture source={require('@/assets/img/feed/icon_WINNER.png')} style={styles.big} />
      <Text style={[looks.body, looks.centred, styles.belief]}>
        {contestant
          ? t('winner', 'Jag tror att {{song}} med {{artist}} kommer att vinna!', {
              song: contestant.song_title,
              artist: contestant.artist_name,
            })
          : t('winner_default', 'Jag tror att den här låten vinner')}
      </Text>
    </UserCard>
  );
}

/** A short exclamation such as "Bravo!", or who somebody thinks will win. */
export const ReactionItem = ({ post }: PostProps) =>
  post.type in cries ? <Bubble post={post} /> : <Winner post={post} />;

/**
 * The bubble's tail is one picture for both sides: `othersTail` mirrors it with `scaleX: -1`. It
 * hangs 10 below the bubble, and `marginBottom: 7` together with the name's own margin keeps the
 * text beneath clear of it.
 */
const styles = StyleSheet.create({
  left: { alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: 7,
    paddingVertical: 11,
    paddingLeft: 16,
    paddingRight: 20,
    borderRadius: 24,
  },
  tail: { position: 'absolute', bottom: -10, width: 18, height: 12 },
  ownTail: { right: 20 },
  othersTail: { left: 20, transform: [{ scaleX: -1 }] },
  name: { maxWidth: '95%', marginTop: 6, marginLeft: 10 },
  small: { width: 26, height: 26 },
  big: { width: 80, height: 80 },
  belief: { fontSize: Math.max(15, rel(18)), lineHeight: Math.max(20, rel(24)) },
});
