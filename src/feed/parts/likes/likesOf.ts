import type { UserRecord } from '@/backend/user/userRecord';
import type { FeedPost } from '../../state/posts';

export type Reactor = UserRecord & { reaction: number };

const IN_STACK = 4;

/**
 * What the row of likes shows. `given` is the viewer's reaction, which the post may not have yet.
 */
export function likesOf(
  { likes = [], numLikes = 0 }: Pick<FeedPost, 'likes' | 'numLikes'>,
  friends: Map<string, UserRecord>,
  viewerId: string,
  given?: number,
) {
  const isNew = given !== undefined && !likes.some(({ userId }) => userId === viewerId);
  const all = isNew ? [...likes, { userId: viewerId, code: given }] : likes;
  const reactors = all.flatMap(({ userId, code }): Reactor[] => {
    const person = friends.get(userId);
    return person ? [{ ...person, userId, reaction: code }] : [];
  });
  const others = reactors.filter(({ userId }) => userId !== viewerId);
  return {
    count: numLikes + (isNew ? 1 : 0),
    own: reactors.find(({ userId }) => userId === viewerId),
    others,
    stack: others.slice(0, IN_STACK),
    /**
     * The number in "+2 vänner": how many friends have reacted, minus the `IN_STACK` whose faces
     * are shown. A viewer who has reacted counts as one of the friends.
     */
    more: Math.max(0, reactors.length - IN_STACK),
  };
}
