/*
 * Feeds action objects straight to the reducer and compares the states it returns, without a
 * store. The tests share `start` and reach later states by passing one result into the next call.
 * That works because the handlers used here copy what they change.
 */
import type { PromptRecord } from './lifeActions';
import { lifeReducer } from './lifeSlice';

const prompt = (fields: Partial<PromptRecord>) =>
  ({ type: 'normal', closeable: false, timed: false, ...fields }) as PromptRecord;

const start = lifeReducer(undefined, { type: 'start' });
const showing = (shown: PromptRecord) => lifeReducer(start, { type: 'showPrompt', data: shown });

test.each([
  ['a question that must be answered', prompt({}), prompt({}), false],
  ['it gives way to an error', prompt({}), prompt({ type: 'error' }), true],
  ['an error that stays', prompt({ type: 'error' }), prompt({ type: 'error' }), false],
  ['what closes by itself', prompt({ type: 'error', timed: 4 }), prompt({}), true],
  ['what can be closed', prompt({ closeable: true }), prompt({}), true],
])('%s', (_name, shown, next, isReplaced) => {
  const { prompt: result } = lifeReducer(showing(shown), { type: 'showPrompt', data: next });
  // `toBe` compares identity, which matters where both prompts have equal fields: a refused prompt
  // must leave the very object that was shown.
  expect(result).toBe(isReplaced ? next : shown);
});

test('each song has a timer of its own', () => {
  const timer = { timer: 'friendVotes', id: 12 };
  const set = lifeReducer(start, { type: 'setTimer', data: timer });
  expect(set.timers.friendVotes[12]).toBeGreaterThan(Date.now() + 59_000);
  expect(set.timers).toMatchObject({ ...start.timers, friendVotes: { 12: expect.any(Number) } });
  // Clearing writes 0 and keeps the song's key.
  expect(lifeReducer(set, { type: 'clearTimer', data: timer }).timers.friendVotes).toEqual({
    12: 0,
  });
});

test('a card that was seen leaves the list alone, whatever other numbers begin alike', () => {
  const cards = lifeReducer(start, { type: 'newHofCard', data: ['177:1', '77:3', '8:1'] });
  // The reducer looks for "77:" at the start of a card, so '177:1' doesn't match and only index 1
  // goes.
  const seen = lifeReducer(cards, { type: 'newHofCard', data: { rem: 77 } });
  expect(seen.newHofCard).toEqual(['177:1', '8:1']);
});
