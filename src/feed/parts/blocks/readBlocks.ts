/*
 * Turns the JSON content of a post into typed blocks for display. Each element of the list is read
 * on its own, so one that can't be read drops out without taking the others along.
 */
import * as v from '@/core/shapes';
import { fromJson } from '@/core/values/fromJson';
import { parseMessage, readPicture, type NamedPicture } from '../../state/messageParsers';
import { poll, type FeedPost, type Poll } from '../../state/posts';

export type PostBlock =
  | { type: 'text'; text: string }
  | { type: 'image'; picture: NamedPicture }
  | { type: 'video' | 'chat'; id: string }
  | { type: 'poll'; poll: Poll };

const element = v.object({ type: v.string(), content: v.maybe(v.text), id: v.maybe(v.text) });

function readBlock(given: unknown, postsPoll?: Poll): PostBlock | undefined {
  // An element of the wrong shape gives no type, matches no case below and ends as undefined.
  const { type, content = '', id = '' } = v.tryRead(element, given) ?? {};
  if (type === 'text') {
    const { text } = parseMessage(content);
    return text.trim() ? { type, text } : undefined;
  }
  if (type === 'image') {
    // The size given here is the fallback. Content with fewer than three parts between commas is
    // dropped, even if it has an address.
    const picture = readPicture(content, { width: 320, height: 240 });
    return picture.address && content.split(',').length >= 3 ? { type, picture } : undefined;
  }
  if (type === 'poll') {
    // A poll on the post itself goes before the one written in the block.
    const asked = postsPoll ?? v.tryRead(poll, given);
    return asked && { type, poll: asked };
  }
  // A video needs an id, but a chat is kept with an empty one.
  return (type === 'video' && id) || type === 'chat' ? { type, id } : undefined;
}

/**
 * The blocks of a post, without empty or unreadable ones. null for an older post, whose content is
 * no list of blocks.
 */
export function readBlocks(post: Pick<FeedPost, 'content' | 'poll'>) {
  const list = fromJson(post.content);
  if (!Array.isArray(list)) return null;
  return list.flatMap((given, place) => {
    const block = readBlock(given, post.poll);
    if (!block) return [];
    const isPicture = block.type === 'image' || block.type === 'video';
    return { block, hasRule: !isPicture && place < list.length - 1 };
  });
}
