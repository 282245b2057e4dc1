/*
 * Checks how `onAir` picks items from an unsorted schedule with an overlap, and what `streamEvent`
 * makes of schedule texts that are partly or wholly broken.
 */
import { read } from '@/core/shapes';
import { onAir, streamEvent } from './schedule';

const item = (title: string, startTime: number, endTime: number) => ({ title, startTime, endTime });
const schedule = [item('c', 30, 40), item('a', 0, 20), item('over', 5, 10), item('b', 20, 30)];

// An end is exclusive: at 20, "a" is over and "b" is on. At 5, "over" wins against "a" by its
// later place in the list.
test.each([
  [0, 'a', 'over'],
  [5, 'over', 'b'],
  [20, 'b', 'c'],
  [40, undefined, undefined],
])('at %d, %s is on and %s comes next', (now, current, next) => {
  const pair = onAir(schedule, now);
  expect([pair.current?.title, pair.next?.title]).toEqual([current, next]);
});

test('a broken item leaves the others, and a broken text is no schedule', () => {
  const told = (text: string) =>
    read(streamEvent, { onCreateStream: { schedule: text } }).onCreateStream?.schedule;
  expect(told('[null, {"startTime": "1", "endTime": 2}]')).toEqual([{ startTime: 1, endTime: 2 }]);
  expect(told('[{')).toBeUndefined();
});
