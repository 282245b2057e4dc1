/*
 * Plays a viewer who begins something on one screen and may be elsewhere when the outcome arrives.
 * The tests move the viewer by setting the history or by dispatching to the global store, then
 * read from that same store whether a prompt, a banner or the loader shows. The order matters
 * throughout: the screen is taken first, the viewer moves next, and only then is the outcome told.
 */
import { Text } from 'react-native';

import { startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { errorCheckFor } from '@/backend/errorCheck';
import { setHistory } from '../navigation/globalHistory';
import { globalStore } from '../store/globalStore';
import { unchecked } from '../values/unchecked';
import { closeOverlay, openChatOverlay, openOverlay, showPrompt } from './lifeActions';
import { noScreen, screenNow, screensBelow, type AskingScreen } from './screenNow';
import { underLoader } from './underLoader';

const { dispatch, getState } = globalStore;
const goTo = (pathname: string) => setHistory(unchecked({ location: { pathname } }));
const cover = () => void dispatch(openOverlay(<Text>Anything</Text>));
const question = showPrompt('Gruppen kunde inte skapas.');

beforeEach(() => {
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  goTo('/groups/a');
});
afterEach(() => jest.useRealTimers());

/** The kinds of messages that show: "prompt" or "banner". */
const shown = () => [
  ...(getState().life.prompt ? ['prompt'] : []),
  ...getState().notice.stack.map(() => 'banner'),
];

const nothing = () => {};
/**
 * The screens are given as functions because `screenNow` notes the place at the moment of the
 * call, which must come after `beforeEach` has opened '/groups/a'.
 */
const cases: [what: string, screen: () => AskingScreen, meanwhile: () => void, told: string][] = [
  ['the viewer has stayed', screenNow, nothing, 'prompt'],
  ['they are voting', screenNow, () => goTo('/vote'), 'banner'],
  ['they have opened something over it', screenNow, cover, 'banner'],
  ['they watch the live TV', screenNow, () => void dispatch(openChatOverlay()), 'banner'],
  ['it waited for any page of the groups', () => screensBelow('/groups'), nothing, 'prompt'],
  ['it waited, and they are elsewhere', () => screensBelow('/prediction'), nothing, 'banner'],
  ['the app has asked by itself', () => noScreen, nothing, 'banner'],
];

test.each(cases)(
  'when %s, a late outcome is told rightly',
  async (_, screenOf, meanwhile, told) => {
    const screen = screenOf();
    meanwhile();
    // `tell` looks at the place now, not when the screen was taken. For example, '/groups/a' was
    // noted and the path is now '/vote', so the text becomes a banner.
    dispatch(screen.tell(question));
    expect(shown()).toEqual([told]);
  },
);

test('a view over the page has its own outcomes, until it is closed', () => {
  // The overlay must be open before `screenNow`, since its element is part of the noted place.
  // Closing it puts null there, and the comparison fails although the path is the same.
  cover();
  const screen = screenNow();
  expect(screen.isOpen()).toBe(true);
  dispatch(closeOverlay());
  expect(screen.isOpen()).toBe(false);
});

test.each([
  ['DATABASE_ERROR', 'banner'],
  ['UDID_MISMATCH', 'prompt'],
  ['OLDV_IOS', 'prompt'],
])('%s reaches a voting viewer in a %s', async (type, told) => {
  // `noScreen` is never open, so its `tell` turns a prompt with a text into a banner. The last two
  // rows expect a prompt even so.
  await dispatch(errorCheckFor(noScreen, [{ type }, 'anywhere', 'any']));
  expect(shown()).toEqual([told]);
});

describe('the loader', () => {
  const isShown = () => getState().life.loader;

  test('goes after ten seconds, and the change goes on', async () => {
    const { answer, release } = heldBack<string>();
    const outcome = dispatch(underLoader(() => answer));
    await pass(9999);
    expect(isShown()).toBe(true);
    // This last millisecond completes the ten seconds. The answer is still held back, so only the
    // time can have ended the loader.
    await pass(1);
    expect(isShown()).toBe(false);
    release('done');
    expect(await outcome).toBe('done');
  });

  test('stays behind when the viewer leaves, and leaves that of another change alone', async () => {
    const [first, second] = [heldBack(), heldBack()];
    const outcome = dispatch(underLoader(() => first.answer));
    goTo('/vote');
    expect(isShown()).toBe(false);
    void dispatch(underLoader(() => second.answer));
    // The state holds a single `loader` flag for all changes. The first change ends after its
    // screen was left, so it must not clear the flag that the second one has set.
    first.release();
    await outcome;
    expect(isShown()).toBe(true);
    second.release();
    await pass(0);
    expect(isShown()).toBe(false);
  });

  test('doesn’t come for a change whose screen was left before', () => {
    const screen = screenNow();
    goTo('/vote');
    // The promise never settles, so a loader that did come would still be on at the check.
    void dispatch(underLoader(() => new Promise(() => {}), screen));
    expect(isShown()).toBe(false);
  });
});
