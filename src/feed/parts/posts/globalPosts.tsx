/*
 * Draws the posts that don't come from a friend: those of artists, profiles, programmes and the
 * chat. Each view finds out who the sender is, mostly from the store, and hands the result to
 * `PostHeader` above the post's content. A sender that can't be found costs the post its name,
 * link or header, but the content is still drawn. Headers become links through one shared hook,
 * which depends on where the list is shown.
 */
import { use } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateTimeFromTimestamp } from '@/core/dates';
import { rel } from '@/core/deviceMetrics';
import { getHistory } from '@/core/navigation/globalHistory';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { integer } from '@/core/values/numbers';
import { isFromSeason } from '@/lineup/state/isFromSeason';
import { ArtistImage } from '@/ui/pictures/ArtistImage';
import { Image } from '@/ui/pictures/Image';
import { parseMessage, parseQuery } from '../../state/messageParsers';
import { Blocks, blockStyles, ChatButton, TaggedPicture } from '../blocks/Blocks';
import { PostText } from '../blocks/PostText';
import { PostPlaceContext } from '../postPlace';
import { FeedCard, type PostProps } from './FeedCard';
import { PostHeader } from './PostHeader';

/**
 * A bundled picture is a number and a remote one a string. `String` makes a key of either, and the
 * key changes whenever the picture does.
 */
const Sign = ({ source }: { source: string | number }) => (
  <Image source={source} recyclingKey={String(source)} style={styles.sign} />
);

/** A post's header leads to the sender's page, unless that page is open already. */
function useWayTo(path?: string) {
  // The answer is undefined without a path or outside the start page, and `PostHeader` then draws
  // a plain row.
  const isElsewhere = use(PostPlaceContext) === 'start';
  return path && isElsewhere ? () => getHistory().navigate?.(path) : undefined;
}

export function ArtistPost({ post }: PostProps) {
  const { a, s, icon } = post.senderHeader ?? {};
  // An artist who has gone on to a later competition has an entry in each. Open the latest one.
  const entry = useAppSelector((state) =>
    isFromSeason(state, post.createdAt)
      ? state.lineup.entries
          .filter(({ contestant_id }) => contestant_id === integer(post.userId))
          .sort((one, other) => other.competition_id - one.competition_id)
          .at(0)
      : undefined,
  );
  // With entries in competitions 3 and 5, the descending sort puts 5 first and `at(0)` takes it.
  // `filter` has already made a new array, so sorting doesn't reorder the list in the store. If
  // there is no entry, the path is undefined and the header isn't a link.
  const open = useWayTo(entry && `/artistinfo/${entry.entry_id}/${entry.competition_id}/Feed`);
  return (
    <FeedCard post={post}>
      <PostHeader picture={!!icon && <Sign source={icon} />} name={a} line={s} onPress={open} />
      <Blocks post={post} />
    </FeedCard>
  );
}

export function ProfilePost({ post }: PostProps) {
  // The post carries the id as `userId`, while the lineup is compared with `===`, so it must be
  // converted first. If no profile matches, the header lacks a name but keeps its picture and its
  // link.
  const id = integer(post.userId);
  const host = useAppSelector(({ lineup }) =>
    lineup.profiles.find(({ profile_id }) => profile_id === id),
  );
  return (
    <FeedCard post={post}>
      <PostHeader
        picture={<ArtistImage id={id} type="circle" noBorder style={styles.host} />}
        name={host?.name}
        onPress={useWayTo(`/profile/${id}`)}
      />
      <Blocks post={post} />
    </FeedCard>
  );
}

/**
 * Stands in for a programme without an icon too, not just for the two senders below.
 */
const contestSign: number = require('@/assets/img/feed/feedKv.png');

/** Senders that aren't in `app.programs`. */
const otherSenders = new Map([
  ['news', { name: 'Dadaravurov', sign: contestSign }],
  ['kv', { name: 'Kvintora', sign: contestSign }],
  ['so', { name: 'Sornika', sign: require('@/assets/img/feed/soLogo.png') as number }],
]);

export function NewsPost({ post }: PostProps) {
  // `||` and not `??`, so that an empty string also falls back to `kv`.
  const code = post.program || 'kv';
  const programme = useAppSelector(({ app }) => app.programs.find(({ short }) => short === code));
  const images = useAppSelector(({ app }) => app.settings?.images);
  // The programmes from the store come first, so one with the code `news` would win over the entry
  // in `otherSenders`. A code found in neither place leaves the post without a header, and so
  // without its time, which is the header's second line.
  const sender = programme
    ? {
        name: programme.name,
        sign: programme.icon ? `${images}/${programme.icon}.png` : contestSign,
      }
    : otherSenders.get(code);
  return (
    <FeedCard post={post}>
      {sender && (
        <PostHeader
          picture={<Sign source={sender.sign} />}
          name={sender.name}
          line={dateTimeFromTimestamp(post.createdAt)}
        />
      )}
      <Blocks post={post} />
    </FeedCard>
  );
}

export function ChatPostItem({ post }: PostProps) {
  const t = useTexts('startpage.feed_content');
  const message = parseMessage(post.content);
  // Parsing takes two steps: the content gives a message, and the message's text is then split
  // into what is shown and an address for the chat. The button appears only if there is such an
  // address.
  const { textContent, url } = parseQuery(message.text);
  return (
    <FeedCard post={post} noLikes>
      <PostHeader picture={<Sign source={require('@/assets/img/logo.png')} />} name="Kvintora" />
      <View style={blockStyles.body}>
        <TaggedPicture message={message} />
        <PostText text={textContent} />
        {!!url && <ChatButton chat={url} label={t('open_chat', 'Öppna chatten')} />}
      </View>
    </FeedCard>
  );
}

const styles = StyleSheet.create({
  sign: { width: rel(50), height: rel(50), borderRadius: rel(10) },
  host: { width: rel(60) },
});
