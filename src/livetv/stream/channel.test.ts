/*
 * Runs the channel on a simulated clock, so no test waits for real time. `watch` opens a channel,
 * `until` jumps from one `nextAt` to the next, and `look` notes the picture after each step. The
 * tests then compare `seen`, the changes of the picture, and `asked`, the moments at which the
 * channel wanted a schedule, both in seconds since the opening.
 */
import type { StreamItem } from '../state/schedule';
import { createChannel, pollDelay, positionIn } from './channel';

const LOGO = { f: 'logo.png', w: 192, h: 108 };
const item = (
  title: string,
  startTime: number,
  endTime: number,
  more: Partial<StreamItem> = {},
) => ({
  title,
  videoId: 'film',
  startTime,
  endTime,
  ...more,
});
const rerun = item('Repris', -20, 50, { startPoint: 30, bug: JSON.stringify(LOGO) });
const live = item('Direkt', 50, 170, { live: 1, bug: 'null' });

/** A channel that is opened at 0, on a device whose clock is ten minutes wrong. */
function watch(schedule?: StreamItem[]) {
  const WRONG = 600_000;
  let time = 0;
  const asked: number[] = [];
  const seen: [number, string][] = [];
  const channel = createChannel(WRONG, () => asked.push(time / 1000));
  // `at` is the device's wrong clock in milliseconds, `now` the right time in whole seconds, as in
  // the schedule. Confusing the two would shift everything by ten minutes.
  const moment = () => ({ at: time + WRONG, now: Math.floor(time / 1000) });
  function look() {
    const { item, hasBumper, banner, awaited, isEmpty } = channel.picture();
    const parts = [hasBumper && 'bumper', item?.title, banner && `${banner.kind}:${banner.title}`];
    const told = [...parts, awaited, isEmpty && 'empty'].filter(Boolean).join(' ');
    // Notes only changes. The first comparison is with an empty text, so a picture without content
    // at the start leaves no entry.
    if (told !== (seen.at(-1)?.[1] ?? '')) seen.push([time / 1000, told]);
  }
  const push = (told: StreamItem[]) => (channel.take(told, moment()), look());
  function until(second: number) {
    while (channel.nextAt() - WRONG <= second * 1000) {
      // Keeps the time from running backwards if the next step was already due. `pass` must move
      // `nextAt` on, or this loop wouldn't end.
      time = Math.max(time, channel.nextAt() - WRONG);
      channel.pass(moment());
      look();
    }
    time = second * 1000;
  }
  if (schedule) push(schedule);
  return { channel, moment, asked, seen, push, until };
}

test('programme follows programme, each with its bumper and its banners, once', () => {
  // The banner for the following programme comes 28.5 seconds before the change: at 21.5 for 50,
  // and at 141.5 for 170. "Natt" has no follower and so gets none.
  const { seen, asked, until } = watch([rerun, live, item('Natt', 170, 300)]);
  until(299);
  expect(seen).toEqual([
    [0, 'bumper'],
    [0.5, 'bumper Repris'],
    [5, 'Repris'],
    [5.5, 'Repris now:Repris'],
    [21.5, 'Repris soon:Direkt'],
    [50, 'bumper'],
    [50.5, 'bumper Direkt'],
    [55, 'Direkt'],
    [55.5, 'Direkt now:Direkt'],
    [141.5, 'Direkt soon:Natt'],
    [170, 'bumper'],
    [170.5, 'bumper Natt'],
    [175, 'Natt'],
    [175.5, 'Natt now:Natt'],
  ]);
  expect(asked).toEqual([]);
});

test('a programme that is nearly over gets no banner, and stays while nothing follows', () => {
  const { seen, asked, until } = watch([item('Sist', 0, 15)]);
  until(18);
  expect(seen.at(-1)).toEqual([5, 'Sist']);
  // The question comes 0.1 seconds after the end at 15, which fits the 100 ms that `pollDelay(0)`
  // gives.
  expect(asked).toEqual([15.1]);
});

test.each([
  ['no answer', undefined, 10],
  ['an empty schedule', [], 3],
])('with %s it asks once and says so, until a programme comes', (_, schedule, second) => {
  const { seen, asked, until, push } = watch(schedule);
  until(second + 1.5);
  push([rerun]);
  until(second + 6);
  expect(asked).toEqual([1]);
  expect(seen.slice(0, 2)).toEqual([
    [second, 'empty'],
    [second + 1.5, 'bumper'],
  ]);
});

test('a schedule that comes late is told at once, whether it is empty or not', () => {
  const [empty, full] = [watch(), watch()];
  empty.until(5);
  empty.push([]);
  empty.until(6);
  expect(empty.seen).toEqual([[5, 'empty']]);
  full.until(9);
  full.push([rerun]);
  // The programme on air is the same as in the first push, so the bumper that began at 9 isn't
  // restarted.
  full.push([rerun, live]);
  full.until(14);
  expect(full.seen).toEqual([
    [9, 'bumper'],
    [9.5, 'bumper Repris'],
    [14, 'Repris'],
  ]);
});

test('only another programme on air is a switch, and of two quick ones the last is shown', () => {
  const { seen, until, push, channel } = watch([rerun]);
  until(7);
  // The copy is another object with the same content, which must not count as a new turn.
  push([{ ...rerun }, live]);
  expect(channel.picture().turn).toBe(1);
  push([item('Ett', 1, 99)]);
  until(7.2);
  push([item('Två', 2, 99)]);
  until(12.3);
  // Skips the four entries of "Repris". The switch at 7.2 restarts the wait, so "Två" appears at
  // 7.7 and its bumper ends at 12.2, while "Ett" is never seen.
  expect(seen.slice(4)).toEqual([
    [7, 'bumper'],
    [7.7, 'bumper Två'],
    [12.2, 'Två'],
  ]);
});

test('no banner comes before a live broadcast has begun', () => {
  const { seen, until, channel, moment } = watch([{ ...live, startTime: 0 }]);
  until(1);
  // No `look` follows this call, so the awaited title is first noted at the next step, when the
  // bumper ends at 5.
  channel.wait('Efterfesten', 'Del 3');
  until(13);
  expect(seen.at(-1)).toEqual([5, 'Direkt Efterfesten-Del 3']);
  channel.begin(moment());
  until(15);
  expect(seen.at(-1)).toEqual([14, 'Direkt now:Direkt']);
});

// A missing or unreadable bug keeps the logo from before. One that can be read but describes no
// complete logo removes it.
test.each([
  [undefined, LOGO],
  ['{f', LOGO],
  ['null', null],
  ['{"f": "other.png"}', null],
])('after a programme with a logo, the bug %s gives %j', (bug, logo) => {
  const { channel, push } = watch([rerun]);
  push([item('Nästa', 0, 99, { bug })]);
  expect(channel.picture().logo).toEqual(logo);
});

test('delays and positions are milliseconds', () => {
  expect([60, 4, 0].map(pollDelay)).toEqual([10_000, 4100, 100]);
  // At 1090, 90 seconds have passed and the video began at its second 30, which gives 120 seconds.
  // At 1200 the item is over, so there is no position.
  const recorded = item('Repris', 1000, 1200, { startPoint: 30 });
  expect([1090, 1200].map((now) => positionIn(recorded, now))).toEqual([120_000, false]);
});
