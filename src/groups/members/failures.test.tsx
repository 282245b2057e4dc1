/*
 * Checks that a change to a group which the service refuses late still reaches a viewer who has
 * gone on to voting. Both cases take one route: the store is filled, the view opens in `Overlay`,
 * and its texts are pressed in turn. The mutation hangs until `release`, when the fake history
 * already says `/vote`. The store must then hold one notice, with no prompt or loader left and no
 * navigation.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { MemoryRouter } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { openEyes } from '@/app/walk/eyes';
import { openOverlay } from '@/core/life/lifeActions';
import { setHistory } from '@/core/navigation/globalHistory';
import { read } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { membersOf } from '@/core/values/failures';
import { unchecked } from '@/core/values/unchecked';
import { Overlay } from '@/frame/overlay/Overlay';
import { Prompt } from '@/frame/prompt/Prompt';
import { onGetGroup, onGetGroups } from '../state/groupEvents';
import { groupDetails } from '../state/membership';
import { ChangeOwner } from './ChangeOwner';
import { InviteFriends } from './InviteFriends';

const { dispatch, getState } = globalStore;
const navigate = jest.fn();
const goTo = (pathname: string) =>
  setHistory(unchecked({ navigate, location: { pathname }, entries: [] }));

const row = (memberId: string, role: string) => ({ id: `a-${memberId}`, memberId, role });
const members = { items: [row('lo', 'OWNER'), row('vera', 'MEMBER')] };

let look: Awaited<ReturnType<typeof openEyes>>['look'];

beforeAll(async () => ({ look } = await openEyes()));
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  [
    'an invitation',
    <InviteFriends key="" groupId="a" overlayName="" />,
    ['tuva', 'Bjud in'],
    'Det gick inte att bjuda in alla. Försök igen.',
  ],
  [
    'a change of admin',
    <ChangeOwner key="" groupId="a" overlayName="" />,
    ['vera', 'Spara', 'Ja'],
    'Det gick inte att byta gruppadmin. Försök igen.',
  ],
])(
  '%s that is refused late is told in a line to somebody who votes',
  async (_, view, presses, line) => {
    const { answer, release } = heldBack();
    startFakeServices(async ({ body }) => {
      // Reads are answered at once with the members. A mutation waits for `release` and then gets
      // its refusal as a GraphQL error in the body.
      const query = String(membersOf(body).query);
      if (!query.startsWith('mutation'))
        return { body: { data: { GROUPgetGroup: { id: 'a', members } } } };
      await answer;
      return { body: { errors: [{ errorType: 'ConditionalCheckFailedException' }] } };
    });
    // `vera` is a member already and `tuva` is not, so the one can become admin and the other can
    // be invited.
    const friends = ['vera', 'tuva'].map((userId) => ({
      userId,
      username: userId,
      state: 'FRIENDS',
    }));
    signIn('lo', { friends: Object.fromEntries(friends.map((one) => [one.userId, one])) });
    const own = { ...row('lo', 'OWNER'), groupId: 'a', group: { id: 'a', name: 'Fest' } };
    dispatch(onGetGroups(unchecked({ groups: { items: [own] } })));
    dispatch(onGetGroup(read(groupDetails, { id: 'a', members })));
    goTo('/groups/a');
    render(
      <StoreProvider>
        <Overlay />
        <Prompt />
      </StoreProvider>,
      { wrapper: MemoryRouter },
    );
    act(() => void dispatch(openOverlay(view)));
    // The step of the inner loop runs before its condition is tested, so 500 ms also pass between
    // the last look and the press.
    for (const text of presses) {
      // A list draws its rows only after it was laid out, so lay out until nothing changes.
      for (let isNew = true; isNew; await act(() => pass(500)))
        act(() => void (isNew = look(screen.UNSAFE_root)));
      fireEvent.press(screen.getByText(text));
    }
    // The viewer leaves while the mutation still hangs, and 20 seconds go by before the refusal.
    // Released any earlier, it would reach somebody who is still in the group.
    goTo('/vote');
    await act(() => pass(20_000));
    release();
    await act(() => pass(1000));
    const { life, notice } = getState();
    // Compares the whole stack, so a second notice fails the test too, even one with the same
    // words.
    expect(notice.stack.map(({ mess }) => mess)).toEqual([line]);
    expect(life).toMatchObject({ prompt: null, loader: false });
    expect(navigate).not.toHaveBeenCalled();
  },
);
