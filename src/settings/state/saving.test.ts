/*
 * Checks how changes to the viewer's record and push topics travel from the form and the switches
 * to the services, above all when calls overlap, fail or outlive the viewer's session. Each test
 * calls `start`, which signs a viewer in and leaves every call open. The test then answers the
 * calls by number, in whatever order it needs, and compares what was sent with what the store
 * shows. An action that waits for its call must run beside its answer in one `Promise.all`,
 * because awaiting it first would never end.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { playedMessages } from '@/app/testing/phone/messages';
import { until } from '@/app/testing/waiting';
import { currentUser } from '@/backend/user/currentUser';
import { profileUpdated, userLoggedOut } from '@/backend/user/userEvents';
import { onTopics } from '@/core/contest/appActions';
import { updateForm } from '@/core/life/lifeActions';
import { resetAll } from '@/core/store/actions';
import { setHistory } from '@/core/navigation/globalHistory';
import { globalStore } from '@/core/store/globalStore';
import { membersOf } from '@/core/values/failures';
import { unchecked } from '@/core/values/unchecked';
import { sendWaitingEdits } from './edits';
import type { DataId } from './profileFields';
import { handleNotifications, sendUnsentTopics } from './handleNotifications';
import { setTopic } from './pushTopics';
import { isSwitchOn, moveSwitch } from './switches';
import { checkUsername, getForm, saveUserData } from './userData';

/**
 * The tests need this very store, because `sendUnsentTopics` reads and dispatches on `globalStore`
 * itself.
 */
const { dispatch, getState } = globalStore;
const SUCCESS = { sealed: { status: 'success' } };

/** Signs Lo in. Each call to a service then waits until the test answers it. */
function start() {
  // The path lies below `/account`, the part of the app that `edits.ts` names when it tells the
  // viewer of a refusal.
  setHistory(unchecked({ location: { pathname: '/account/profile' } }));
  // Holds one resolver for each call, in the order in which the calls were made. So number 0 is
  // the first call of the test.
  const answers: ((answer: object) => void)[] = [];
  const sent = startFakeServices(() => new Promise((resolve) => answers.push(resolve)));
  signIn('lo', {
    username: 'L',
    lastName: 'Sandvik',
    favoriteThisYear: '31',
    collecting: 'Silver',
  });
  async function untilCall(number: number) {
    await until(() => answers.length > number);
  }
  return {
    untilCall,
    // Waits for the call before answering it, so a test may give answers to calls that haven't
    // been made yet.
    answer: (number: number, given: object = SUCCESS) =>
      untilCall(number).then(() => answers[number](given)),
    // Gives one entry for each call, with undefined where the body lacks the field. The length of
    // the list therefore also proves how many calls there were.
    told: (field: string) => sent.map(({ body }) => membersOf(body)[field]),
  };
}

describe('the form', () => {
  // The verdicts depend on the record from `start`. The number 31 is dirty because the record has
  // the text "31". An empty postal code is clean although its rule wants five characters: the
  // record has none either, and a value that hasn't changed isn't held against its rule.
  test.each<[DataId, unknown, string]>([
    ['username', 'L', 'clean'],
    ['username', 'åäö1', 'dirty'],
    ['username', 'Lé', 'invalid'],
    ['username', '', 'invalid'],
    ['lastName', 'D’Él Åsa-Lo', 'dirty'],
    ['lastName', '', 'dirty'],
    ['lastName', 'Lo2', 'invalid'],
    ['postal_code', 'abcde', 'dirty'],
    ['postal_code', '9753', 'invalid'],
    ['postal_code', '', 'clean'],
    ['favoriteThisYear', 31, 'dirty'],
    ['favoriteThisYear', null, 'dirty'],
    ['email', 'other@x.se', 'clean'],
  ])('%s as %p is %s', (id, value, verdict) => {
    start();
    dispatch(updateForm(id, value));
    const { dirty, error } = getForm(getState())[id];
    // An error goes before the dirty mark, so a changed value that breaks its rule counts as
    // "invalid".
    expect(error || (dirty ? 'dirty' : 'clean')).toBe(verdict);
  });

  test('sends what was touched, once, whatever has been stored meanwhile', async () => {
    const { answer, told } = start();
    dispatch(updateForm('gender', ''));
    dispatch(updateForm('favoriteThisYear', null));
    dispatch(profileUpdated({ collecting: 'Guld' }));
    expect(getForm(getState()).collecting.value).toBe('Guld');
    // Only one answer is given for two saves. If the second save made a call of its own, the lists
    // below would have two entries.
    await Promise.all([dispatch(saveUserData()), dispatch(saveUserData()), answer(0)]);
    expect([told('favoriteThisYear'), told('collecting')]).toEqual([[null], [undefined]]);
  });

  // Types a text and saves it. The comma makes the promise of the save the result.
  const visit = (collecting: string) => (
    dispatch(updateForm('collecting', collecting)),
    dispatch(saveUserData())
  );

  // Both saves contain `collecting`, so the second must wait for the first. "Silver" is what the
  // record had at the start, yet it has to be sent too, because "Guld" has gone out before it.
  test.each([
    ['another text', 'Brons'],
    ['the text from before', 'Silver'],
  ])('a second visit’s save of %s leaves when the first is answered', async (_, second) => {
    const { answer, untilCall, told } = start();
    const visits = [visit('Guld'), visit(second)];
    await untilCall(0);
    expect(told('collecting')).toEqual(['Guld']);
    await Promise.all([...visits, answer(0), answer(1)]);
    expect(told('collecting')).toEqual(['Guld', second]);
    expect(getForm(getState()).collecting.value).toBe(second);
  });

  // The first save carries 32 and "Guld", the second only "Brons". After the status 500,
  // `sendEdit` finds a newer value for `collecting` and queues just the 32 again, behind "Brons".
  // That makes three calls: both fields, "Brons", 32.
  test('a value at which the service always fails is given up for a newer one', async () => {
    const { answer, told } = start();
    const FAILURE = { status: 500 };
    dispatch(updateForm('favoriteThisYear', 32));
    const visits = [visit('Guld'), visit('Brons')];
    await Promise.all([answer(0, FAILURE), answer(1), answer(2), ...visits]);
    expect(told('collecting')).toEqual(['Guld', 'Brons', undefined]);
    expect(told('favoriteThisYear')).toEqual([32, undefined, 32]);
  });

  // The refused call had two fields, so `sendEdit` sends each by itself: 32 is taken, and "Guld"
  // is refused again. Only this last refusal, of a single field, leads to the prompt.
  test('a refused field holds up no other', async () => {
    const { answer, told } = start();
    const REFUSAL = { status: 400, body: { type: 'INVALID_REQUEST' } };
    dispatch(updateForm('favoriteThisYear', 32));
    const save = visit('Guld');
    await Promise.all([answer(0, REFUSAL), answer(1), answer(2, REFUSAL), save]);
    await until(() => !!getState().life.prompt);
    expect(told('collecting')).toEqual(['Guld', undefined, 'Guld']);
    expect(currentUser(getState())).toMatchObject({ favoriteThisYear: 32, collecting: 'Silver' });
  });

  // "Brons" still waits behind "Guld" when Lo signs out. It must not be sent in the name of the
  // next viewer, but the promise of its save has to resolve all the same.
  test('a save that waits is not made for the next viewer', async () => {
    const { answer, untilCall, told } = start();
    const visits = [visit('Guld'), visit('Brons')];
    await untilCall(0);
    dispatch(userLoggedOut());
    dispatch(resetAll());
    signIn('tuva');
    await Promise.all([...visits, answer(0)]);
    expect(told('collecting')).toEqual(['Guld']);
  });

  // The service's result has the name in lower case, so the comparison must ignore case.
  test.each(['Ottofon', 'Otto-fon'])('%s is taken, whatever the rules say of it', async (name) => {
    const { answer } = start();
    dispatch(updateForm('username', name));
    const results = [{ userId: 'otto', username: name.toLowerCase() }];
    await Promise.all([dispatch(checkUsername(name)), answer(0, { body: { results } })]);
    expect(getForm(getState()).username.error).toBe('taken');
  });

  // The late answer lists "Ottofon" but no "Otto", so for the earlier name it means "free". It
  // must not clear the error of the name that is in the form now.
  test('a late answer about an earlier name says nothing of the present one', async () => {
    const { answer, untilCall } = start();
    const type = (name: string) => (
      dispatch(updateForm('username', name)),
      dispatch(checkUsername(name))
    );
    // Wait for this call before typing on, so that number 0 surely belongs to "Otto".
    const first = type('Otto');
    await untilCall(0);
    const results = { body: { results: [{ userId: 'otto', username: 'Ottofon' }] } };
    await Promise.all([type('ottofon'), answer(1, results)]);
    await Promise.all([first, answer(0, results)]);
    expect(getForm(getState()).username.error).toBe('taken');
  });
});

describe('a switch', () => {
  // Stands for a call that got no answer, unlike a refusal or a status 500. `sendEdit` throws
  // after it, unless newer changes replace every field, and the outbox sends the change again.
  const NO_ANSWER = new TypeError('Failed to fetch');
  const isShown = () => isSwitchOn(getState(), 'voteVisible');

  // Both cases send "0" and then "1". After the lost call the "0" isn't repeated, because the
  // newer move replaces its only field.
  test.each<[string, object, string[]]>([
    ['while its call is on the way', SUCCESS, ['0', '1']],
    ['after its call was lost', NO_ANSWER, ['0', '1']],
  ])('that is moved back %s ends as it was left', async (_, first, values) => {
    const { answer, untilCall, told } = start();
    dispatch(moveSwitch('voteVisible', false));
    await untilCall(0);
    dispatch(moveSwitch('voteVisible', true));
    expect(isShown()).toBe(true);
    await Promise.all([answer(0, first), answer(1)]);
    // A falsy result is the sign that no edit waits any more.
    await until(() => !dispatch(sendWaitingEdits()));
    expect([told('voteVisible'), isShown()]).toEqual([values, true]);
  });

  test('counts at once, and is sent until the service has it', async () => {
    const { answer, untilCall, told } = start();
    dispatch(moveSwitch('voteVisible', false));
    expect(currentUser(getState())?.voteVisible).toBe(false);
    // One after the other, because the second call is made only after the first was lost.
    for (const call of [0, 1]) await answer(call, NO_ANSWER);
    await untilCall(2);
    // An answer from before the change, such as that of a late login.
    dispatch(profileUpdated({ voteVisible: '1' }));
    // The edit still waits for its third answer, so it hides the older "1" that has just been
    // stored.
    expect(isShown()).toBe(false);
    await answer(2);
    await until(() => !dispatch(sendWaitingEdits()));
    expect([told('voteVisible'), isShown()]).toEqual([['0', '0', '0'], false]);
  });

  test('that is refused goes back, and the viewer is told', async () => {
    const { answer } = start();
    dispatch(moveSwitch('voteVisible', false));
    await answer(0, { status: 400, body: { type: 'INVALID_REQUEST' } });
    await until(() => !!getState().life.prompt);
    // The prompt is dispatched while `sendEdit` is still running, so the switch may go back a
    // little later.
    await until(isShown);
  });

  test('is nothing to the next viewer', async () => {
    const { answer, untilCall, told } = start();
    dispatch(moveSwitch('voteVisible', false));
    await untilCall(0);
    dispatch(userLoggedOut());
    dispatch(resetAll());
    signIn('tuva');
    await answer(0);
    // Tuva's switch is on, and the single "0" is the call made for Lo.
    expect([isShown(), told('voteVisible')]).toEqual([true, ['0']]);
  });
});

// The topics start at 1, so the first call sends 1 | 16 = 17 and the second 17 | 2 = 19. The
// answer to 19 comes first, then the one to 17. The service may now have kept the older topics, so
// the loop in `registerTopics` sends 19 once more. That call fails, and the topics stay marked as
// unsent.
test('push topics that were overtaken by newer ones are followed by those', async () => {
  const { answer, untilCall, told } = start();
  const first = dispatch(setTopic(16, true));
  await untilCall(0);
  await Promise.all([dispatch(setTopic(2, true)), answer(1)]);
  expect(getState().app.areTopicsUnsent).toBe(false);
  await Promise.all([first, answer(0), answer(2, { status: 500 })]);
  expect(told('topics')).toEqual(['17', '19', '19']);
  expect(getState().app.areTopicsUnsent).toBe(true);
});

test('push topics that failed to save are sent again', async () => {
  const { answer, told } = start();
  await Promise.all([dispatch(setTopic(16, true)), answer(0, { status: 500 })]);
  expect(getState().app.areTopicsUnsent).toBe(true);
  await Promise.all([dispatch(sendUnsentTopics()), answer(1)]);
  expect([told('topics'), getState().app.areTopicsUnsent]).toEqual([['17', '17'], false]);
});

// Without a token no call is made, so `setTopic` can be awaited here without an answer.
test('push topics that were chosen before the phone had a token are sent once it has one', async () => {
  playedMessages.token = undefined;
  const { answer, told } = start();
  await dispatch(setTopic(16, true));
  expect([told('topics'), getState().app.areTopicsUnsent]).toEqual([[], true]);
  playedMessages.token = 'late';
  await Promise.all([dispatch(sendUnsentTopics()), answer(0)]);
  expect([told('topics'), told('token')]).toEqual([['17'], ['late']]);
});

// "all" becomes NaN as a number, and NaN never equals itself. If sent and chosen topics were
// compared as numbers, they would always seem to differ, and the loop in `registerTopics` would go
// on.
test('push topics that are no number are sent once', async () => {
  const { answer, told } = start();
  dispatch(onTopics('all'));
  expect(await Promise.all([dispatch(handleNotifications()), answer(0)])).toEqual([
    true,
    undefined,
  ]);
  expect(told('topics')).toEqual(['all']);
});
