import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { currentUser } from '@/backend/user/currentUser';
import { globalStore } from '@/core/store/globalStore';
import { askGuardian, readApproval } from './guardianActions';

test('the typed address shows while no answer has one', async () => {
  startFakeServices(() => ({ body: { state: 'pending' } }));
  signIn('milo', { birthYear: 2020 });
  await globalStore.dispatch(askGuardian('mor@exempel.se'));
  await globalStore.dispatch(readApproval());
  const { guardianStatus } = currentUser(globalStore.getState())!;
  expect(guardianStatus).toEqual({ state: 'pending', guardianEmail: 'mor@exempel.se' });
});
