/*
 * Draws what a person has done: voted, won a trophy or checked in at an arena. Each view turns the
 * post's content or competition into pictures and text and puts them in a `UserCard`, which adds
 * the sender, the side and, where asked, the time. Names of songs and places come from the lineup
 * in the store, and a failed lookup leaves them out while the card stays.
 */
import { StyleSheet, View } from 'react-native';

import { pictureOf } from '@/backend/user/people';
import { MOST_HEARTS } from '@/core/contest/rules';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { integer, range } from '@/core/values/numbers';
import { getEntry } from '@/lineup/state/getEntry';
import { isFromSeason } from '@/lineup/state/isFromSeason';
import { AvatarImage } from '@/ui/people/AvatarImage';
import { Image } from '@/ui/pictures/Image';
import { Picture } from '@/ui/pictures/Picture';
import { parseMarkup } from '@/ui/text/parseMarkup';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { smallHearts } from '@/ui/theme/smallHearts';
import { trophyIn } from '../../state/postContents';
import { looks } from '../looks';
import type { PostProps } from './FeedCard';
import { UserCard, useSender } from './UserCard';

export function VoteItem({ post }: PostProps) {
  const t = useTexts('startpage.feed_content');
  const { sender } = useSender(post);
  // For a vote, the content is an id in text form. Posts that `isFromSeason` turns down aren't
  // looked up at all, and the card then shows the hearts alone.
  const contestant = useAppSelector((state) =>
    isFromSeason(state, post.createdAt)
      ? getEntry(state.lineup, integer(post.content))?.contestant
      : undefined,
  );
  // The sender's `jury` picks the kind of heart. If the sender is unknown, or there is no heart
  // for that number, the first kind is used.
  const heart = smallHearts[integer(sender?.jury)] ?? smallHearts[1];
  // The row has the same number of hearts for every vote, as the post's content gives only the
  // contestant. `accessible` joins the pictures into one element, so a screen reader says the
  // label once and not once for each heart.
  return (
    <UserCard post={post}>
      <View
        accessible
        role="img"
        aria-label={t('hearts', '{{most}} hjärtan', { most: MOST_HEARTS })}
        style={styles.hearts}
      >
        {range(1, MOST_HEARTS).map((place) => (
          <Picture key={place} source={heart} style={styles.heart} />
        ))}
      </View>
      {contestant && (
        <View>
          <B style={[looks.body, looks.centred, styles.large]}>{contestant.song_title}</B>
          <Text style={[looks.body, looks.centred]}>{contestant.artist_name}</Text>
        </View>
      )}
    </UserCard>
  );
}

/**
 * Enough for the text of every trophy. A friend's device sends that text, and could make it
 * endless.
 */
const MOST_LINES = 4;

export function TrophyItem({ post }: PostProps) {
  const t = useTexts('startpage.feed_content');
  // `trophyIn` may find nothing in the content. The empty object then leaves `picture` and `text`
  // undefined, and the text is left out.
  const { picture, text } = trophyIn(post.content) ?? {};
  return (
    <UserCard post={post} hasTime>
      <View accessible role="img" aria-label={t('trophy', 'Trofé')}>
        <Image source={picture} recyclingKey={picture} contentFit="contain" style={styles.trophy} />
      </View>
      {!!text && (
        <B semi numberOfLines={MOST_LINES} style={[looks.body, looks.centred]}>
          {text}
        </B>
      )}
    </UserCard>
  );
}

/**
 * One picture serves every check-in, whatever the stadium. It is joined to the `images` setting
 * below.
 */
const ARENA = 'arena_3Zm04HelnrMl1eeaoo51ws2e0rs.jpg';

/**
 * Characters that stand for the names until the text's markup has been parsed. Otherwise a username
 * could bring markup of its own.
 */
const MARKS = { username: '\u{E000}', stadium: '\u{E001}', city: '\u{E002}' };

export function CheckinItem({ post }: PostProps) {
  const t = useTexts('startpage.kvinto_feed');
  const { sender } = useSender(post);
  const images = useAppSelector(({ app }) => app.settings?.images);
  // Stadium and city come from the competition that the post names. If it isn't in the lineup,
  // both become empty strings in the sentence.
  const competition = useAppSelector(({ lineup }) =>
    lineup.competitions.find(({ competition_id }) => competition_id === post.comp),
  );
  const names = {
    [MARKS.username]: sender?.username,
    [MARKS.stadium]: competition?.location,
    [MARKS.city]: competition?.city,
  };
  // The range covers exactly the three characters in `MARKS`. A further mark needs a wider range
  // here as well as an entry in `names`, or it would stay in the text.
  const named = (text: string) => text.replace(/[\uE000-\uE002]/g, (mark) => names[mark] ?? '');
  // The order matters: `t` puts in the marks, `parseMarkup` splits the text, and only then does
  // `named` swap in the names, part by part. A user called "[B]Bo[/B]" is therefore shown with the
  // brackets, since nothing parses the text after that.
  const text = t(
    'checked_in',
    '[B]{{username}}[/B] har checkat in på\n[B]{{stadium}}[/B] i\n[B]{{city}}[/B]',
    MARKS,
  );
  // Takes the place of the friend's header in `UserCard`, so the viewer's own check-in has a
  // picture at the top as well.
  const top = (
    <View>
      <Image source={`${images}/${ARENA}`} style={styles.arena} />
      <View style={styles.visitor}>
        <AvatarImage
          source={sender && pictureOf(sender)}
          jury={sender?.jury ?? 0}
          style={styles.avatar}
        />
      </View>
    </View>
  );
  return (
    <UserCard post={post} top={top} hasTime>
      <Text style={[looks.body, looks.centred]}>
        {parseMarkup(text, ['b', 'h1']).map((part, index) =>
          typeof part === 'string' ? (
            named(part)
          ) : (
            <B key={index} style={part.name === 'h1' && styles.heading}>
              {named(part.content)}
            </B>
          ),
        )}
      </Text>
    </UserCard>
  );
}

/**
 * The avatar is `rel(120)` high and `visitor` pulls it up by `rel(84)`, so 70% of it lies over the
 * arena picture and the rest hangs below. Change the two together.
 */
const styles = StyleSheet.create({
  hearts: { flexDirection: 'row', gap: rel(8) },
  heart: { width: rel(44), height: rel(39) },
  large: { fontSize: rel(20), lineHeight: rel(26) },
  heading: { fontSize: rel(30), lineHeight: rel(36) },
  trophy: { width: 100, height: 100 },
  arena: { height: 150, backgroundColor: '#1B1750' },
  visitor: { alignSelf: 'flex-start', marginLeft: '12%', marginTop: -rel(84) },
  avatar: { width: rel(120), height: rel(120) },
});
