import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { checkGuardian } from './checkGuardian';

test.each([
  ['milo', ['GET', 'POST']],
  ['otto', ['GET']],
])('Milo’s birth year goes to his own account alone: %s is signed in', async (userId, calls) => {
  const sent = startFakeServices(() => {
    signIn(userId);
    return { body: { state: 'age-needed' } };
  });
  const milo = { userId: 'milo', birthYear: 2018, ...signIn('milo') };
  await checkGuardian(milo, globalStore.dispatch, false);
  expect(sent.map(({ method }) => method)).toEqual(calls);
});
