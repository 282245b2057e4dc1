/*
 * Checks what becomes of a group's name when saving it is slow and the viewer goes on typing.
 * `beforeEach` leaves every test in the same state: "Soffan" is sent but not answered, and
 * "Pallen" stands in the field. The tests then let the answers go one by one with `answer` and
 * compare what was sent, what the store keeps and whether the viewer was told. The first group of
 * tests stays on the page, the second leaves it.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { MemoryRouter, Route, Routes } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { heldBack, pass } from '@/app/testing/waiting';
import { setHistory } from '@/core/navigation/globalHistory';
import { read } from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { membersOf } from '@/core/values/failures';
import { unchecked } from '@/core/values/unchecked';
import { KeyboardRoot } from '@/device/keyboard/KeyboardRoot';
import { onGetGroup, onGetGroups } from '../state/groupEvents';
import { groupDetails } from '../state/membership';
import { GroupSettingsView } from './GroupSettingsView';

const { dispatch, getState } = globalStore;
const PATH = '/groups/a/settings';
const own = { id: 'a-lo', memberId: 'lo', groupId: 'a', role: 'OWNER' };
const members = { items: [own] };
const navigate = jest.fn();
const goTo = (pathname: string) =>
  setHistory(unchecked({ navigate, location: { pathname }, entries: [] }));

const open = () =>
  render(
    <StoreProvider>
      <KeyboardRoot>
        <MemoryRouter
          initialEntries={[PATH]}
          future={{ v7_startTransition: false, v7_relativeSplatPath: false }}
        >
          <Routes>
            <Route path="/groups/:groupId/settings" element={<GroupSettingsView />} />
            <Route path="*" element={null} />
          </Routes>
        </MemoryRouter>
      </KeyboardRoot>
    </StoreProvider>,
  );

/**
 * Looks the field up anew at each use, since `open` may have drawn another page in the meantime.
 */
const field = () => screen.getByLabelText('Gruppnamn');
const type = (name: string) => fireEvent.changeText(field(), name);
const pressBack = () => fireEvent.press(screen.getByLabelText('Gå tillbaka'));

let saved: unknown[];
let answers: ReturnType<typeof heldBack<number>>[];
/**
 * Lets one save go, counted from 0, and gives the page a second to act on it.
 */
const answer = (call: number, status: number) =>
  act(async () => {
    answers[call].release(status);
    await pass(1000);
  });

/**
 * Before each test, the viewer has changed the group's name and pressed back, which saves the name.
 * Saving takes so long that the loader no longer covers the page (`LONGEST_LOADER`), and the viewer
 * has typed another name.
 */
beforeEach(async () => {
  jest.useFakeTimers();
  navigate.mockClear();
  saved = [];
  answers = [heldBack<number>(), heldBack<number>()];
  startFakeServices(async ({ url, body }) => {
    if (!url.includes('updategroup'))
      return { body: { data: { GROUPgetGroup: { id: 'a', members } } } };
    // The name is noted before the wait, so its place in `saved` picks the answer: the first save
    // waits for `answers[0]`, the second for `answers[1]`. There is none for a third.
    saved.push(membersOf(body).name);
    return { status: await answers[saved.length - 1].answer, body: {} };
  });
  signIn('lo');
  dispatch(
    onGetGroups(unchecked({ groups: { items: [{ ...own, group: { id: 'a', name: 'Fest' } }] } })),
  );
  dispatch(onGetGroup(read(groupDetails, { id: 'a', members })));
  goTo(PATH);
  open();
  await act(() => pass(1000));
  type('Soffan');
  pressBack();
  await act(() => pass(11_000));
  type('Pallen');
});
afterEach(() => jest.useRealTimers());

test.each([
  ['open over a newer name', () => {}],
  [
    'alone when it was opened anew',
    () => {
      // Sends nothing new, as "Soffan" is already on its way; the page is then opened again and
      // gets the newer name.
      type('Soffan');
      pressBack();
      open();
      type('Pallen');
    },
  ],
])('a late save leaves the page %s, and the next press saves that', async (_, goesOn) => {
  goesOn();
  await answer(0, 200);
  // The first save succeeded, but closing the page now would lose "Pallen", which hasn't been
  // sent.
  expect(navigate).not.toHaveBeenCalled();
  expect(field()).toHaveProp('value', 'Pallen');
  pressBack();
  await answer(1, 200);
  expect(saved).toEqual(['Soffan', 'Pallen']);
  expect(navigate).toHaveBeenCalled();
});

// The columns after the typed name are the statuses of the answers, the names sent, the name the
// store keeps and the number of notices. "Fest" must be sent although it is the old name, because
// "Soffan" went out before it. A lost save is told only if no later one succeeds: 500 then 200
// keeps "Pallen" without a notice, while 500 twice brings back "Fest" with one.
test.each([
  ['another name', 'Pallen', [200, 200], ['Soffan', 'Pallen'], 'Pallen', 0],
  ['the first name again', 'Fest', [200, 200], ['Soffan', 'Fest'], 'Fest', 0],
  ['what was sent', 'Soffan', [200], ['Soffan'], 'Soffan', 0],
  ['another name after a lost one', 'Pallen', [500, 200], ['Soffan', 'Pallen'], 'Pallen', 0],
  ['another name that is lost too', 'Pallen', [500, 500], ['Soffan', 'Pallen'], 'Fest', 1],
])('whoever leaves during a slow save with %s', async (_, name, statuses, sent, kept, told) => {
  type(name);
  pressBack();
  goTo('/vote');
  // The page is gone before any answer has come, so the rest has to happen without it.
  expect(screen.queryByLabelText('Gruppnamn')).toBeNull();
  for (const [call, status] of statuses.entries()) await answer(call, status);
  expect(saved).toEqual(sent);
  expect(getState().group.groups?.[0].group?.name).toBe(kept);
  expect(getState().notice.stack).toHaveLength(told);
});
