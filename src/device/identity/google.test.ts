/*
 * Runs `google` against a played Google, which tells who is signed in and how many dialogs were
 * opened. Each test begins with `start`, then checks who ends up signed in, or how the sign-in
 * fails, when sign-ins and sign-outs follow or overlap each other.
 */
import { phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import { playedGoogle } from '@/app/testing/phone/signIns';
import { heldBack } from '@/app/testing/waiting';
import type { Google } from './google.types';

/**
 * Starts the app anew. Lo is still signed in with Google. In Google's next dialog, somebody chooses
 * Tuva.
 */
function start(): Google {
  // `google.ts` keeps `signIns`, `lastToken` and `isKnownToGoogle` in module variables. Without
  // the reset, they would carry over from the test before, and the app wouldn't count as
  // restarted.
  jest.resetModules();
  takeNewPhone();
  Object.assign(playedGoogle, { signedIn: 'lo', person: 'tuva' });
  return jest.requireActual('./google').google;
}

test.each([true, false])('signing out is known to Google, with a network: %s', async (isOnline) => {
  const google = start();
  playedGoogle.hasNetwork = isOnline;
  await google.signOut();
  expect(playedGoogle.signedIn).toBeNull();
});

test('the next person is asked, though the last one is still signing out', async () => {
  const google = start();
  playedGoogle.hasNetwork = false;
  // Not awaited yet, so that the sign-in begins meanwhile. Once `leave` finds that `signIns` has
  // gone from 0 to 1, it returns without signing Tuva out.
  const left = google.signOut();
  expect(await google.signIn('web', 'ios')).toMatchObject({ idToken: 'tuva', token: 'access' });
  await left;
  expect([playedGoogle.signedIn, playedGoogle.dialogs]).toEqual(['tuva', 1]);
});

test.each([
  ['is not asked again', false, 1],
  ['is asked if the sign-in has lapsed', true, 2],
])('somebody who has just signed in %s', async (_name, hasLapsed, dialogs) => {
  const google = start();
  await google.signIn('web', 'ios');
  if (hasLapsed) playedGoogle.signedIn = null;
  expect(await google.signIn('web', 'ios', true)).toMatchObject({ idToken: 'tuva' });
  expect(playedGoogle.dialogs).toBe(dialogs);
});

test('who goes on with a sign-in from before a restart is asked', async () => {
  // `signIns` is 0 after the start, so `true` has no effect: Lo is signed out first, and the
  // dialog gives Tuva.
  expect(await start().signIn('web', 'ios', true)).toMatchObject({ idToken: 'tuva' });
});

test('a closed dialog rejects', async () => {
  const google = start();
  playedGoogle.person = null;
  await expect(google.signIn('web', 'ios')).rejects.toThrow('Sign in action cancelled');
});

test('a dialog that never answers doesn’t keep the next one from signing in', async () => {
  const google = start();
  playedGoogle.choosing = new Promise(() => {});
  const lost = google.signIn('web', 'ios').catch(async (failure) => {
    await google.signOut();
    throw failure;
  });
  // The first sign-in must have reached its dialog before `choosing` is replaced below, or it
  // would wait for the second answer instead.
  await phoneRests();
  const { answer, release } = heldBack();
  playedGoogle.choosing = answer;
  const next = google.signIn('web', 'ios');
  // `lost` settles only after its own `signOut` has finished. So the second dialog is answered
  // after that, and its person must stay signed in.
  await expect(lost).rejects.toMatchObject({ code: 'ASYNC_OP_IN_PROGRESS' });
  release();
  expect(await next).toMatchObject({ idToken: 'tuva' });
  expect(playedGoogle.signedIn).toBe('tuva');
});
