import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { hideLoader, openChatOverlay } from '@/core/life/lifeActions';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { VideoPlayer } from '@/livetv/parts/VideoPlayer';
import { setActiveLrChat } from '@/livetv/state/lrChatSlice';
import { Image } from '@/ui/pictures/Image';
import { Theme } from '@/ui/theme/Theme';
import { parseMessage, type NamedPicture } from '../../state/messageParsers';
import type { FeedPost } from '../../state/posts';
import { INSET, RULE } from '../looks';
import { PollBlock } from './PollBlock';
import { PostText } from './PostText';
import { readBlocks, type PostBlock } from './readBlocks';

const WIDEST = width - 60;
/**
 * Editors type a picture's size into the post. Without this limit, a digit too many would push all
 * other posts far away.
 */
const HIGHEST = 2 * WIDEST;

/** The picture has its size before it has loaded, so that nothing moves. */
function ImageBlock({ address, ...size }: NamedPicture) {
  const scale = Math.min(1, WIDEST / size.width);
  const fitted = { width: size.width * scale, height: Math.min(HIGHEST, size.height * scale) };
  return (
    <Image source={{ uri: address }} recyclingKey={address} style={[styles.picture, fitted]} />
  );
}

export const TaggedPicture = ({ message }: { message: ReturnType<typeof parseMessage> }) =>
  message.imageUrl ? (
    <ImageBlock
      address={message.imageUrl}
      width={message.imageWidth}
      height={message.imageHeight}
    />
  ) : null;

/** `chat` is the id of a live blog, followed by that of its video. */
export function ChatButton({ chat, label }: { chat: string; label: string }) {
  const t = useTexts('startpage.feed_content');
  const dispatch = useDispatch();
  function openChat() {
    const [stream] = chat.split('&videoId=');
    dispatch(setActiveLrChat({ stream, name: t('ask_name', 'Ask me anything') }));
    dispatch(hideLoader());
    dispatch(openChatOverlay({ stream }));
  }
  return (
    <View style={styles.button}>
      <Theme.Button type="long" onPress={openChat}>
        {label}
      </Theme.Button>
    </View>
  );
}

/**
 * A list uses its rows again for other posts. So players and polls have the post in their key, and
 * start anew when the post changes.
 */
function Block({ block, postKey }: { block: PostBlock; postKey: string }) {
  const t = useTexts('startpage.feed_content');
  switch (block.type) {
    case 'text':
      return <PostText text={block.text} />;
    case 'image':
      return <ImageBlock {...block.picture} />;
    case 'video':
      return (
        <VideoPlayer
          key={postKey + block.id}
          videoId={block.id}
          autoPlay
          isInList
          style={styles.video}
        />
      );
    case 'poll':
      return <PollBlock key={postKey + block.poll.pollId} poll={block.poll} />;
    case 'chat':
      if (!block.id.includes('videoId')) return <View style={styles.space} />;
      return <ChatButton chat={block.id} label={t('open_chat', 'Öppna Chatten')} />;
  }
}

function ClassicFormat({ content }: { content: string }) {
  const message = parseMessage(content);
  return (
    <View style={blockStyles.body}>
      <TaggedPicture message={message} />
      <PostText text={message.text} />
    </View>
  );
}

/** The content of a post: a list of blocks or, in older posts, a text with at most one picture. */
export function Blocks({ post }: { post: FeedPost }) {
  const blocks = readBlocks(post);
  if (!blocks) return <ClassicFormat content={post.content} />;
  return (
    <View style={blocks.length ? blockStyles.body : styles.nothing}>
      {blocks.map(({ block, hasRule }, place) => (
        <Fragment key={place}>
          <Block block={block} postKey={post.key} />
          {hasRule && <View style={styles.rule} />}
        </Fragment>
      ))}
    </View>
  );
}

export const blockStyles = StyleSheet.create({
  body: { gap: 10, paddingTop: 20, paddingBottom: rel(14) },
});

const styles = StyleSheet.create({
  picture: {
    alignSelf: 'center',
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: '#EEF0F4',
  },
  video: { alignSelf: 'center', width: WIDEST, borderRadius: 12 },
  button: { alignItems: 'center', paddingVertical: 6 },
  rule: { height: 1, marginHorizontal: INSET, backgroundColor: RULE },
  space: { height: 40 },
  nothing: { height: rel(14) },
});
