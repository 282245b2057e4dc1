import { randomUUID } from 'node:crypto';
import type { JsonRecord } from '../../wire/json';
import type { World } from '../../world';
import { addReaction, globalPostsIn, isSelfOrFriend, keptPost, userPostsIn } from './records';
import { blocks, text } from './seed';
import { HERE } from '../../wire/here';

/** Publishes a post about what a viewer has done. Only the viewer and their friends get it. */
export function publishUserPost(world: World, fields: JsonRecord, at = Date.now()): JsonRecord {
  const id = randomUUID();
  const userPost: JsonRecord = {
    ...fields,
    id,
    createdAt: new Date(at).toISOString(),
    numLikes: 0,
  };
  const post = keptPost(userPost);
  userPostsIn(world).set(id, post);
  const readers = world.viewers.all().filter((one) => isSelfOrFriend(world, one, userPost.userId));
  for (const { userId } of readers) {
    const userFeed = { id: userId, userId, posts: { nextToken: null } };
    world.subscriptions.publish('onCreateUserFeedPost', { id, userId, userFeed, userPost });
  }
  // Vera, a made-up viewer, reacts to Lo's posts, unless a director holds the show.
  if (userPost.userId === 'lo') {
    world.later(3000, () => {
      if (!world.show.isHeld && isSelfOrFriend(world, world.viewers.find('vera') ?? null, 'lo')) {
        addReaction(post, 'vera', 1);
      }
    });
  }
  return userPost;
}

const INTRODUCTIONS = [
  'Håll i hatten, här kommer {artist} med ”{song}”!',
  'Dags att värma upp tummen: {artist} sjunger ”{song}”. :heart:',
  'Vindmaskinen är igång och {artist} står redo. Här är ”{song}”!',
  'Jag har nynnat på den här hela veckan. ”{song}” med {artist}!',
];

/**
 * Publishes a post of the host about the song that has just begun, and then one that says that
 * Otto, a made-up viewer, has voted for the song.
 */
export function presentSong(
  world: World,
  { season, entry, at }: { season: number; entry: number; at: number },
) {
  const rows = (list: string) => world.files.rows(`${season}/lineup`, list);
  const { cid: comp, coid } = rows('entries').find(({ id }) => id === entry) ?? {};
  const artist = rows('contestants').find(({ id }) => id === coid);
  if (!artist) return;
  const words = INTRODUCTIONS[entry % INTRODUCTIONS.length]
    .replace('{artist}', String(artist.ar))
    .replace('{song}', String(artist.so));
  const picture = {
    type: 'image',
    content: `${HERE}/images/${artist.id}_rect-${artist.ir}-750.jpg,750,500`,
  };
  const post = {
    id: `song${entry}`,
    userId: '900',
    type: 'PROFILE',
    program: 'kv',
    comp,
    createdAt: new Date(at).toISOString(),
    content: blocks(picture, text(words)),
    numLikes: 0,
  };
  globalPostsIn(world).set(post.id, keptPost(post));
  world.subscriptions.publish('onCreateGlobalPost', post);
  publishUserPost(world, { userId: 'otto', type: 'VOTE', comp, content: String(entry) }, at + 1);
}
