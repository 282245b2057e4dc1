/*
 * Plays through typing, sending and answers on a rendered hook, and checks what is left in the
 * field. The helper types state by state, so the hook sees each step in between, and a held-back
 * promise decides when the answer to a sent text comes.
 */
import { act, renderHook } from '@testing-library/react-native';

import { heldBack } from '@/app/testing/waiting';
import { useOutgoingText } from './useOutgoingText';

function aField() {
  const { result } = renderHook(useOutgoingText);
  const types = (...states: string[]) =>
    states.forEach((state) => act(() => result.current.type(state)));
  /** Sends the text, and returns a function that lets the answer come. */
  function sends() {
    const { answer, release } = heldBack<boolean>();
    let sending: Promise<unknown>;
    // The `void` keeps `act` synchronous, since its callback then returns no promise. The text is
    // on its way when `sends` returns, and the test can go on typing before the answer.
    act(() => void (sending = result.current.send(() => answer)));
    return (isTaken: boolean) =>
      act(async () => {
        release(isTaken);
        // Waiting inside `act` lets the hook settle the text, and change its state, before the
        // test reads the field.
        await sending;
      });
  }
  return { types, sends, text: () => result.current.text };
}

test.each([
  ['nothing', 'Hej', [], ''],
  ['more', 'Hej', ['Hej Hej igen'], ' Hej igen'],
  ['a new sentence, without a space', 'Först', ['FörstS', 'FörstSedan'], 'Sedan'],
  ['a longer word', 'Hej', ['Heja', 'Hejaren'], 'Hejaren'],
  ['another text over it', 'Ja', ['Jag tar med dipp'], 'Jag tar med dipp'],
  ['one that begins with the same word', 'Ja', ['J', 'Ja', 'Ja, och dipp'], 'Ja, och dipp'],
  ['something before it', 'dipp', ['Inte dipp'], 'Inte dipp'],
])('only what was sent leaves the field after typing %s', async (_, sent, typed, left) => {
  const field = aField();
  field.types(sent);
  const answer = field.sends();
  field.types(...typed);
  await answer(true);
  expect(field.text()).toBe(left);
});

// The answers come in the order of sending. With [true, false], "Hej!" leaves both the field and
// the second text, which is then refused, so " Och du?" stays. With [false, true], the second text
// still holds "Hej!", and the field empties.
test.each([
  [[true, true], ''],
  [[true, false], ' Och du?'],
  [[false, true], ''],
  [[false, false], 'Hej! Och du?'],
])('two texts on their way leave one by one: %j', async (taken, left) => {
  const field = aField();
  field.types('Hej!');
  const first = field.sends();
  field.types('Hej! Och du?');
  const second = field.sends();
  await first(taken[0]);
  await second(taken[1]);
  expect(field.text()).toBe(left);
});
