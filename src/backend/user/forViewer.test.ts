/*
 * Checks that a thunk from `forViewer` passes on its result, its dispatches and its failure while
 * the viewer stays, and drops them once somebody else has signed in.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { currentUser } from './currentUser';
import { forViewer } from './forViewer';
import { profileUpdated, userLoggedOut } from './userEvents';

const rename = (answer: Promise<string>) =>
  globalStore.dispatch(
    forViewer(async (dispatch) => {
      dispatch(profileUpdated({ username: await answer }));
      return true;
    }),
  );
const name = () => currentUser(globalStore.getState())?.username;

beforeEach(() => void startFakeServices(() => ({})));

test('a viewer who stays gets the answer, or the failure', async () => {
  signIn('lo');
  expect(await rename(Promise.resolve('Lo'))).toBe(true);
  expect(name()).toBe('Lo');
  await expect(rename(Promise.reject(new Error('Refused.')))).rejects.toThrow('Refused.');
});

test('whoever has signed in meanwhile gets neither', async () => {
  signIn('lo');
  // Both calls start as lo and still await their answers when otto signs in. The first is then
  // stopped at its `dispatch` by `ViewerLeft`; the second fails with its own error, which
  // `hasLeft` turns into `undefined`.
  const calls = [rename(Promise.resolve('Lo')), rename(Promise.reject(new Error('Refused.')))];
  globalStore.dispatch(userLoggedOut());
  signIn('otto', { username: 'Otto' });
  expect(await Promise.all(calls)).toEqual([undefined, undefined]);
  expect(name()).toBe('Otto');
});
