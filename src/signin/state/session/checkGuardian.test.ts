/*
 * Runs `checkGuardian` against faked services and checks which calls leave the device, and which
 * guardian status the global store holds afterwards.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { viewerIsMinor } from '@/backend/user/isMinor';
import { currentYear } from '@/core/calendar';
import { globalStore } from '@/core/store/globalStore';
import { checkGuardian } from './checkGuardian';

test.each([
  ['milo', ['GET', 'POST']],
  ['otto', ['GET']],
])('Milo’s birth year goes to his own account alone: %s is signed in', async (userId, calls) => {
  const sent = startFakeServices(() => {
    // The sign-in happens while the GET is being answered. If it is Otto's, `checkGuardian` finds
    // another current user after its `await` and returns before the POST that would carry 2018.
    signIn(userId);
    return { body: { state: 'age-needed' } };
  });
  const milo = { userId: 'milo', birthYear: 2018, ...signIn('milo') };
  await checkGuardian(milo, globalStore.dispatch, false);
  expect(sent.map(({ method }) => method)).toEqual(calls);
});

test.each([
  ['at 13', 'not-needed', 13, ['not-needed', false]],
  ['at 13, once the year is told', 'age-needed', 13, ['not-needed', false]],
  ['at 12', 'needed', 12, ['needed', true]],
  // Adults need no approval, so what is stored stays as it is.
  ['of an adult', 'not-needed', 30, ['', false]],
])('what the service says %s counts: %s', async (_, state, age, expected) => {
  // Only the GET gives the state of the case. After "age-needed" the birth year is sent by POST,
  // and the "not-needed" that answers it is what ends up in the store.
  startFakeServices(({ method }) => ({ body: { state: method === 'GET' ? state : 'not-needed' } }));
  const birthYear = currentYear() - age;
  const user = { userId: 'milo', birthYear, ...signIn('milo', { birthYear }) };
  await checkGuardian(user, globalStore.dispatch, false);
  const now = globalStore.getState();
  expect([now.user.users.milo.guardianStatus?.state, viewerIsMinor(now)]).toEqual(expected);
});
