/*
 * Mounts the chat against a fake service that fails at first, and checks that the messages reach
 * the store after it recovers.
 */
import { render } from '@testing-library/react-native/pure';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { chatOf } from '../state/chat/chatSlice';
import { ChatWindowView } from './ChatWindowView';

// Without a subscription, no new message and no `back` can start another reading, so the retry has
// to come from the reconnections.
jest.mock('@/backend/graphql/useSubscription', () => ({ useSubscription: () => {} }));
jest.mock('../parts/useGroupRefresh', () => ({ useGroupRefreshInChat: () => {} }));
jest.mock('./list/MessageList', () => ({ MessageList: () => null }));

test('a chat that opened during a long outage gets its messages when the service is back', async () => {
  jest.useFakeTimers();
  let isDown = true;
  const items = [{ id: '1', memberId: 'vera', createdAt: '2027-01-01T00:00:00.000Z' }];
  // The answer is chosen anew whenever this function is called, so changing `isDown` ends the
  // outage.
  startFakeServices(() =>
    isDown
      ? new TypeError('Failed to fetch')
      : { body: { data: { CHATgetGroupMessages: { items } } } },
  );
  signIn();
  const view = render(
    <StoreProvider>
      <ChatWindowView groupId="g0" membershipId="g0-lo" />
    </StoreProvider>,
  );
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  await pass(5 * 60_000);
  isDown = false;
  await pass(30_000);
  expect(chatOf(globalStore.getState(), 'g0').messages).toHaveLength(1);
  // Unmounting comes before the real timers return, so that the cleanup clears the fake ones.
  view.unmount();
  jest.useRealTimers();
});
