/*
 * Checks what becomes of changes to groups when an answer is lost, late or unreadable. The tests
 * dispatch the real actions on the global store, against fake services that decide for each call
 * whether to store, break, delay or refuse it. What counts is both what the service holds or was
 * sent and what the store shows afterwards. The store and `isDown` are shared by the tests, so
 * each test puts the state that it relies on in place first.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { BrokenLine } from '@/app/testing/phone/calls';
import { heldBack, pass } from '@/app/testing/waiting';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { sharePrediction } from './chat/sharePrediction';
import { createGroup } from './createGroup';
import {
  deleteGroup,
  getGroupPredictionsTable,
  updateGroup,
  updateGroupMember,
} from './groupActions';
import { onGetGroups, resetCreateGroup, setGroupData } from './groupEvents';
import { createWatchParty } from './parties/partyActions';

const { dispatch, getState } = globalStore;
const GATEWAY = { status: 504, body: '<h1>Time-out</h1>' };

type When = 'before' | 'after' | 'after, and goes on to fail after';

/** Whether the service is down. Then a gateway answers in its place. */
let isDown = false;

/**
 * Starts a service that stores the body of each call that matches `makes`. The first such call
 * loses its connection. `when` says whether its body is stored all the same, and whether the
 * service is down after that.
 */
function startService(
  when: When,
  makes: RegExp,
  tell: (held: object[], isMaking: boolean) => unknown,
) {
  const held: object[] = [];
  let calls = 0;
  // With 'before', the first matching call leaves nothing in `held`. With the other two, its body
  // is stored although the caller sees only a broken connection.
  startFakeServices(({ method, url, body }) => {
    const isMaking = makes.test(`${method} ${url} ${JSON.stringify(body)}`);
    const isCut = isMaking && ++calls === 1;
    if (isMaking && (!isCut || when !== 'before')) held.push(body as object);
    // Also sets the flag back to false in the other cases, whatever an earlier test has left.
    if (isCut) isDown = when === 'after, and goes on to fail after';
    if (isCut) return new BrokenLine();
    return isDown ? GATEWAY : { body: tell(held, isMaking) };
  });
  signIn();
  return held;
}

/**
 * Presses a button until the change is made, and returns how many presses that took. After the
 * first failure, the service answers again.
 */
async function insists(press: () => Thunk<Promise<boolean | undefined>>) {
  for (let presses = 1; ; presses += 1) {
    const isMade = dispatch(press());
    await pass(10_000);
    if (await isMade) return presses;
    // The service recovers only after a failed press, so that the retries within the first press
    // all meet the gateway.
    isDown = false;
  }
}

afterEach(() => jest.useRealTimers());

// The number is how many presses it takes. After 'before', nothing was made, so a second press is
// needed. After 'after', the first press finds its work by reading again. If reading fails too,
// only the second press can find it, and it must not make another.
describe.each<[When, number]>([
  ['before', 2],
  ['after', 1],
  ['after, and goes on to fail after', 2],
])('a call that fails %s the work', (when, presses) => {
  beforeEach(() => jest.useFakeTimers());

  test('makes one group, also beside an older one of its name', async () => {
    // Gives one group more than `count`: `g0` is the older one, and `g1` appears once a creation
    // is stored. Both have the same name, so only the id tells them apart.
    const member = (count: number) => ({
      groups: {
        items: Array.from({ length: count + 1 }, (_, at) => `g${at}`).map((id) => ({
          id,
          groupId: id,
          role: 'OWNER' as const,
          group: { id, name: 'Jobbet' },
        })),
      },
    });
    const held = startService(when, /creategroup/, ({ length }, isMaking) =>
      isMaking ? member(length) : { data: { GROUPgetMember: member(length) } },
    );
    // The store must know `g0` beforehand, or the older group could pass for the new one.
    dispatch(onGetGroups(member(0)));
    dispatch(setGroupData({ name: 'Jobbet' }));
    expect(await insists(createGroup)).toBe(presses);
    // One creation has reached the service, and the list has the old group and the new one.
    expect([held.length, getState().group.groups?.length]).toEqual([1, 2]);
  });

  test('makes one party', async () => {
    const held = startService(when, /^POST .*watchparty/, (all, isMaking) => {
      // The id follows from the position, so a party keeps its `wpId` however often the list is
      // read.
      const told = all.map((party, at) => ({ ...party, wpId: `p${at}` }));
      return isMaking ? told.at(-1) : told;
    });
    const press = createWatchParty({
      groupId: 'g0',
      date: '2027-02-06',
      startTime: '20:00',
      endTime: '21:30',
    });
    expect(await insists(() => press)).toBe(presses);
    expect(held).toHaveLength(1);
  });
});

const own = {
  id: 'g0-lo',
  groupId: 'g0',
  role: 'OWNER' as const,
  group: { id: 'g0', name: 'Jobbet' },
};
const party = { groupId: 'g0', date: '2027-02-06', startTime: '20:00', endTime: '21:30' };
const shared = {
  groupId: 'g0',
  type: 'prediction' as const,
  content: { cid: 3, prediction: { 1: 7 } },
};

test.each<[string, () => Thunk<Promise<unknown>>]>([
  ['a new group', createGroup],
  ['a new name', () => updateGroup('g0', { name: 'Soffan' })],
  ['a deletion', () => deleteGroup(own)],
  ['a party', () => createWatchParty(party)],
  ['a shared prediction', () => sharePrediction(shared)],
])('%s counts by its status, whatever is answered', async (_, change) => {
  // The first two aren't JSON, and the third is JSON without any data.
  for (const body of ['', 'OK', 'null']) {
    startFakeServices(({ method, url }) =>
      method === 'POST' && url.startsWith('https://groups')
        ? { body }
        : { body: { data: { GROUPgetMember: { groups: { items: [own] } } } } },
    );
    signIn();
    // Each round starts from the same list, whatever the change before did to it.
    dispatch(onGetGroups({ groups: { items: [own] } }));
    expect(await dispatch(change())).toBe(true);
  }
});

test.each([
  [
    'leaves the form of the next one alone',
    () => dispatch(setGroupData({ name: 'Soffan' })),
    'Soffan',
  ],
  ['empties its own form', () => {}, null],
])('a group that is made late %s', async (_, goesOn, name) => {
  const late = heldBack();
  startFakeServices(async ({ url }) => {
    if (url.includes('creategroup')) await late.answer;
    return { body: { groups: { items: [own] } } };
  });
  signIn();
  dispatch(onGetGroups({ groups: { items: [] } }));
  dispatch(resetCreateGroup());
  dispatch(setGroupData({ name: 'Jobbet' }));
  const creation = dispatch(createGroup());
  // Runs while the creation still waits for its answer, as when the viewer goes on typing.
  goesOn();
  late.release();
  expect(await creation).toBe(true);
  expect(getState().group.createGroup.name).toBe(name);
});

test('a group whose answer was lost becomes what was pressed for, not the one begun since', async () => {
  const late = heldBack();
  // While this is true, the creation loses its connection and every other call is refused, so the
  // app can't find out whether the group exists.
  let isLost = true;
  const sent = startFakeServices(async ({ url, body }) => {
    if (isLost) return url.includes('creategroup') ? new BrokenLine() : { status: 400 };
    if (url.includes('updategroup')) return { body };
    if (!JSON.stringify(body).includes('GetMember'))
      return { body: { data: { GROUPgetGroup: { id: 'g0', members: { items: [] } } } } };
    await late.answer;
    return { body: { data: { GROUPgetMember: { groups: { items: [own] } } } } };
  });
  signIn();
  dispatch(onGetGroups({ groups: { items: [] } }));
  dispatch(resetCreateGroup());
  dispatch(setGroupData({ name: 'Jobbet' }));
  jest.useFakeTimers();
  const lost = dispatch(createGroup());
  await pass(20_000);
  // The first press ends without success, though `g0` may exist by now.
  expect(await lost).toBe(false);
  isLost = false;
  dispatch(setGroupData({ name: 'Soffan' }));
  // This press is for 'Soffan'. The form is then emptied and filled with 'Kören' before any answer
  // comes, so the creation has to keep the values from its own press.
  const creation = dispatch(createGroup());
  dispatch(resetCreateGroup());
  dispatch(setGroupData({ name: 'Kören' }));
  late.release();
  // Two tries are never more than 30 seconds apart, so there is another one within this minute.
  await pass(60_000);
  expect(await creation).toBe(true);
  // The last call renames the group that was found, `g0`, instead of creating a second one.
  expect(sent.at(-1)?.body).toMatchObject({ id: 'g0', name: 'Soffan' });
  expect(getState().group.createGroup.name).toBe('Kören');
});

test('a group is deleted by its whole record', async () => {
  const sent = startFakeServices(() => ({ body: 'OK' }));
  signIn('lo');
  const members = [{ id: 'g0-lo', memberId: 'lo', role: 'OWNER' as const }];
  await dispatch(deleteGroup({ ...own, members }));
  // The body is the membership with its members, and the viewer's `userId` besides.
  expect(sent[0].body).toEqual({ ...own, members, userId: 'lo' });
});

test('a late answer to the viewer’s presence leaves their mute alone', async () => {
  const late = heldBack();
  startFakeServices(async ({ body }) => {
    const { input } = (body as { variables: { input: { id: string; presence?: number } } })
      .variables;
    // Holds back only the answer about presence, so the mute is sent later but answered first.
    if (input.presence) await late.answer;
    // For `{ presence: 1 }` the reply says `muted: false`, which is out of date when it arrives.
    // For the mute, `...input` comes last and gives `muted: true`.
    const reply = { groupId: 'g0', role: 'OWNER', muted: !input.presence, ...input };
    return { body: { data: { GROUPupdateGroupMember: reply } } };
  });
  signIn();
  dispatch(onGetGroups({ groups: { items: [own] } }));
  const arrival = dispatch(updateGroupMember('g0-lo', { presence: 1 }));
  await dispatch(updateGroupMember('g0-lo', { muted: true }));
  late.release();
  expect(await arrival).toBe(true);
  // Had the late reply been stored whole, this would be false.
  expect(getState().group.groups?.[0].muted).toBe(true);
});

test('an answer without a table leaves the one that is there, but an empty one replaces it', async () => {
  const leaderboard = [{ userId: 'lo', score: 12 }];
  // One answer for each read, in this order: a table, no table, and an empty table.
  const answers = [{ leaderboard }, null, {}];
  startFakeServices(() => ({ sealed: answers.shift() }));
  signIn();
  const tableAfterNext = async () => {
    await dispatch(getGroupPredictionsTable('a', ['lo']));
    // Only the keys are compared: `null` must leave `leaderboard` in place, while `{}` must remove
    // it.
    return Object.keys(getState().group.predictionTables.a?.table ?? {});
  };
  expect(await tableAfterNext()).toEqual(['leaderboard']);
  expect(await tableAfterNext()).toEqual(['leaderboard']);
  expect(await tableAfterNext()).toEqual([]);
});
