/*
 * Renders the prompt over the global store with a fake clock. The tests dispatch prompts,
 * connection changes and quiz rounds, let seconds pass, and then look at which words are on the
 * screen. Together they pin down when a prompt's time starts, what ends it, and which card wins
 * when the app is offline.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { connectionState, hidePrompt, setInGameRound, showPrompt } from '@/core/life/lifeActions';
import { setHistory } from '@/core/navigation/globalHistory';
import type { Action } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { errorText } from '@/core/texts/errorText';
import { unchecked } from '@/core/values/unchecked';
import { fingers } from '@/device/touch/fingers';
import { Prompt } from './Prompt';

beforeEach(() => {
  jest.useFakeTimers();
  startFakeServices(() => ({}));
  signIn();
  render(
    <StoreProvider>
      <Prompt />
    </StoreProvider>,
  );
});
afterEach(() => jest.useRealTimers());

const dispatch = (action: Action) => act(() => globalStore.dispatch(action));
const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
/**
 * Setting `lastUserId` is the trace by which the tests see that a refused user has been set aside.
 */
const isSetAside = () => !!globalStore.getState().user.lastUserId;

test("a prompt's time ends that prompt only", async () => {
  await dispatch(showPrompt('Sparat', false, 'normal', true, 3));
  // Two of the three seconds pass before another prompt takes over. The first timer must be
  // cleared then, or it would close the untimed question one second later.
  await pass(2);
  await dispatch(showPrompt('Är du säker?'));
  await pass(60);
  expect(screen.getByText('Är du säker?')).toBeTruthy();
  await dispatch(hidePrompt());
  await dispatch(showPrompt('Sparat', false, 'normal', true, 3));
  await pass(3);
  expect(screen.queryByText('Sparat')).toBeNull();
});

test('a refused user is set aside when the prompt is over, also beneath the offline card', async () => {
  await dispatch(showPrompt('Annan enhet', false, 'error', false, 10, true, 'AIU-LOGI-LOGI'));
  expect(screen.getByText(/^Felkod: AIU-LOGI-LOGI \(/)).toBeTruthy();
  expect(screen.queryByLabelText('Stäng')).toBeNull();
  // The offline card covers the prompt after nine seconds, but the timer runs on beneath it. So
  // one more second completes the ten and sets the user aside.
  await pass(9);
  await dispatch(connectionState(false));
  expect(screen.queryByText('Annan enhet')).toBeNull();
  expect(isSetAside()).toBe(false);
  await pass(1);
  expect(isSetAside()).toBe(true);
});

test('a prompt that came while offline gets its full time', async () => {
  await dispatch(connectionState(false));
  await dispatch(showPrompt('Sparat', false, 'normal', true, 3));
  // These ten seconds don't count, because a prompt's time starts when it is first seen. Once the
  // connection is back, it stays for two seconds and goes after the third.
  await pass(10);
  await dispatch(connectionState(true));
  await pass(2);
  expect(screen.getByText('Sparat')).toBeTruthy();
  await pass(1);
  expect(screen.queryByText('Sparat')).toBeNull();
});

test('the offline card waits for the end of a quiz round, and hides no prompt meanwhile', async () => {
  await dispatch(setInGameRound(true));
  await dispatch(connectionState(false));
  expect(screen.queryByText(/din anslutning/)).toBeNull();
  await dispatch(showPrompt('Sparat', false, 'normal', true, 3));
  // The round holds back the offline card, so this prompt counts as seen and its three seconds run
  // although the connection is lost.
  expect(screen.getByText('Sparat')).toBeTruthy();
  await pass(3);
  expect(screen.queryByText('Sparat')).toBeNull();
  await dispatch(setInGameRound(false));
  expect(screen.getByText(/din anslutning/)).toBeTruthy();
});

test("the sign-in's dialog shows words and buttons, and does what is pressed before it closes", async () => {
  const seen: unknown[] = [];
  // Notes the title that the store holds at the moment of the press. It would be undefined if the
  // prompt were hidden before `call` ran.
  const call = () => seen.push(globalStore.getState().life.prompt?.title);
  const buttons = [{ text: 'Ja', call }, { text: 'Nej' }];
  await dispatch(
    showPrompt('Allt går förlorat.', buttons, 'error', false, false, false, 'X-Y-Z', 'Avbryta?', 2),
  );
  expect(screen.queryByText(/Felkod/)).toBeNull();
  expect(screen.getByText('Avbryta?')).toBeTruthy();
  fireEvent.press(screen.getByText('Ja'));
  expect(seen).toEqual(['Avbryta?']);
  expect(screen.queryByText('Allt går förlorat.')).toBeNull();
});

test('a card that opens takes no heart from a finger that gives one', async () => {
  setHistory(unchecked({ location: { pathname: '/vote/301' } }));
  // Reports a touch straight to the watcher: one object stands for a finger that is down, and no
  // arguments mean that every finger is lifted.
  const put = (...touches: object[]) =>
    act(() => fingers.watcher.onTouchStart?.(unchecked({ nativeEvent: { touches }, target: {} })));
  const isOffline = () => !!screen.queryByText(errorText('OFFLINE'));
  put({});
  await dispatch(showPrompt('Sparat'));
  expect(screen.queryByText('Sparat')).toBeNull();
  await dispatch(connectionState(false));
  expect(isOffline()).toBe(false);
  put();
  // Both cards have waited for the finger. Once it is lifted, the offline card comes first, and
  // the prompt shows only when the connection is back.
  expect(isOffline()).toBe(true);
  await dispatch(connectionState(true));
  // Putting a finger down doesn't close an open prompt.
  put({});
  expect(screen.getByText('Sparat')).toBeTruthy();
  put();
});
