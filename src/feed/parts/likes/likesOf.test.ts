/*
 * Tests how `likesOf` divides reactions into stack, remainder, own and total.
 */
import { likesOf } from './likesOf';

const friends = new Map([...'abcde', 'lo'].map((userId) => [userId, { userId }]));
const likes = (ids: string[]) => ids.map((userId) => ({ userId, code: 2 }));

test('four friends stand in the stack, never a stranger or the viewer, who is counted in the rest', () => {
  const { stack, more, count, own } = likesOf(
    { likes: likes([...'axbcde']), numLikes: 9 },
    friends,
    'lo',
    5,
  );
  // "x" is no friend and drops out. Five friends and the viewer make 6, less 4 in the stack leaves
  // 2, and the new reaction turns 9 into 10.
  expect([stack.map(({ userId }) => userId).join(''), more, count, own?.reaction]).toEqual([
    'abcd',
    2,
    10,
    5,
  ]);
});

test('a reaction that the service names already is counted once', () => {
  // The post's code 2 goes before the given 5.
  expect(likesOf({ likes: likes(['lo']), numLikes: 9 }, friends, 'lo', 5)).toMatchObject({
    count: 9,
    own: { reaction: 2 },
  });
});
