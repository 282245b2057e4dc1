/*
 * Checks when turning the phone may open the live TV, on states built by playing actions through
 * `stateAfter`. The starting point is a signed-in adult with live TV on offer, and most rows
 * change one thing about it.
 */
import { stateAfter } from '@/app/testing/stateAfter';
import type { PlainAction } from '@/core/store/actions';
import { mayOpenByTilt } from './mayOpenByTilt';

/**
 * `features` and `user` are spread last, so they override the defaults.
 */
const stateOf = (user: object, features: object = {}, life: PlainAction[] = []) =>
  stateAfter(
    { type: 'getFeaturesSuccess', data: { daveviru: 1, seasons: [], programs: [], ...features } },
    { type: 'userLoggedIn', data: { userId: 'lo', birthYear: 1990, ...user } },
    ...life,
  );
const fullscreen = { type: 'setVideoFullscreen', data: true };
const inRound = { type: 'setInGameRound', data: true };

// The child's birth year is counted from today, as a fixed one would come of age. A clip in full
// screen blocks the turn on iOS alone, hence the last two rows.
test.each([
  ['on the feed', stateOf({}), '/feed/init', true, true],
  ['on a group', stateOf({}), '/groups/7', true, false],
  ['for a child', stateOf({ birthYear: new Date().getFullYear() - 10 }), '/feed', true, false],
  ['when the user is against it', stateOf({ tiltAvail: false }), '/feed', true, false],
  ['without live TV', stateOf({}, { daveviru: 0 }), '/feed', true, false],
  ['during a round of the quiz', stateOf({}, {}, [inRound]), '/quiz/7', false, false],
  ['over a clip on an iPhone', stateOf({}, {}, [fullscreen]), '/feed', true, false],
  ['over a clip on Android', stateOf({}, {}, [fullscreen]), '/feed', false, true],
])('turning the phone %s', (_where, state, path, isIos, expected) => {
  expect(mayOpenByTilt(state, path, isIos)).toBe(expected);
});
