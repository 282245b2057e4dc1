/*
 * Runs the guardian actions against fake replies and checks the status that ends up in the store.
 */
import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { currentUser } from '@/backend/user/currentUser';
import { currentYear } from '@/core/calendar';
import { globalStore } from '@/core/store/globalStore';
import { askGuardian, readApproval } from './guardianActions';

test('the typed address shows while no answer has one', async () => {
  // Both requests get this reply. `askGuardian` falls back to the typed address, and the status
  // that `readApproval` stores afterwards, which has none, may not wipe it.
  startFakeServices(() => ({ body: { state: 'pending' } }));
  signIn('milo', { birthYear: 2020 });
  await globalStore.dispatch(askGuardian('mor@exempel.se'));
  await globalStore.dispatch(readApproval());
  const { guardianStatus } = currentUser(globalStore.getState())!;
  expect(guardianStatus).toEqual({ state: 'pending', guardianEmail: 'mor@exempel.se' });
});

test.each([
  [30, 'not-needed'],
  [12, 'needed'],
])('if the birth year can’t be told, a guardian of somebody aged %d is %s', async (age, state) => {
  // The GET makes `readApproval` send the birth year, and the 500 makes that fail. The state must
  // then follow from the age.
  startFakeServices(({ method }) =>
    method === 'GET' ? { body: { state: 'age-needed' } } : { status: 500 },
  );
  signIn('milo', { birthYear: currentYear() - age });
  expect(await globalStore.dispatch(readApproval())).toBe(state);
  expect(currentUser(globalStore.getState())?.guardianStatus?.state).toBe(state);
});
