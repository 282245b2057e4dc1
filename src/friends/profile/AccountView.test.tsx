/*
 * Renders the account page, the editing header and a screen made by `withColors` against the
 * global store, with faked services behind it. Every test goes through `show`, which prepares the
 * replies, the signed-in user and a theme before it draws the view in a router. The tests differ
 * in the view and in the user's fields, and then check colours, timers and buttons.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Text } from 'react-native';
import { MemoryRouter, Route, Routes, useLocation } from 'react-router';

import { signIn, startFakeServices } from '@/app/testing/fakeServices';
import { PATIENCE } from '@/app/testing/waiting';
import { TrackView } from '@/backend/accounts/tracking';
import { globalStore } from '@/core/store/globalStore';
import { StoreProvider } from '@/core/store/StoreProvider';
import { checkForAchievements } from '@/rewards/state/achievements';
import { getThemesSuccess } from '@/rewards/state/pulseSlice';
import type { ProfileColors } from '@/ui/colorStyles';
import { AccountUserView } from '../parts/AccountUserView';
import { withColors } from '../parts/withColors';
import { AccountView } from './AccountView';

// The mock returns a thunk that does nothing, so the call can be checked without its effects.
jest.mock('@/rewards/state/achievements', () => ({
  checkForAchievements: jest.fn(() => () => {}),
}));
// The rest of the module stays real; only `TrackView` is replaced.
jest.mock('@/backend/accounts/tracking', () => ({
  ...jest.requireActual('@/backend/accounts/tracking'),
  TrackView: jest.fn(),
}));

/**
 * Four different values, so an assertion shows which of the colours was used.
 */
const dark = { main: '#101010', light: '#202020', tx: '#fafafa', dv: '#00ffcc' };
const pages = { Groups: () => null, Trophies: () => null };
const Here = () => <Text>{useLocation().pathname}</Text>;

async function show(view: ReactElement, fields: object = {}) {
  // A profile's address is answered with three groups, the '3' that the first test looks for.
  // Other requests get status 500.
  startFakeServices(({ url }) =>
    url.includes('/profile/') ? { sealed: { groups: 3 } } : { status: 500 },
  );
  // `fields` come last, so a test can replace the birth year or `jury` and add a style.
  signIn('lo', { birthYear: 1990, jury: 6, ...fields });
  globalStore.dispatch(
    getThemesSuccess({ version: 1, themes: [{ id: 1, theme: '1', assets: { col: dark } }] }),
  );
  render(
    <StoreProvider store={globalStore}>
      <MemoryRouter
        initialEntries={['/here']}
        future={{ v7_startTransition: false, v7_relativeSplatPath: false }}
      >
        <Here />
        <Routes>
          <Route path="*" element={view} />
        </Routes>
      </MemoryRouter>
    </StoreProvider>,
  );
  // Lets promises that are already settled, and the updates that follow from them, finish inside
  // `act`.
  await act(async () => {});
}

test('a profile is drawn in the colours of its theme, and tells that it is open', async () => {
  await show(<AccountView pages={pages} />, { profileStyle: [0, 1, 0] });
  // The number arrives with the reply, so the test waits for it here and can read the rest without
  // waiting.
  expect(await screen.findByText('3', {}, PATIENCE)).toHaveStyle({ color: dark.dv });
  expect(screen.getByTestId('profile')).toHaveStyle({ backgroundColor: dark.main });
  expect(screen.getByTestId('groups-block')).toHaveStyle({ backgroundColor: dark.light });
  for (const text of ['Profil', 'Vänner', 'GRUPPER'])
    expect(screen.getByText(text)).toHaveStyle({ color: dark.tx });
  expect(checkForAchievements).toHaveBeenCalledWith({}, 'start');
  expect(TrackView).toHaveBeenCalledWith('profilsida', 'installningar');
});

test('the animations rest for different times, start anew at a tap, and end with the page', async () => {
  // The spies have to be in place before `show`, or the timers set while mounting would be missed.
  // They call through, so real timers run.
  const [start, stop] = [jest.spyOn(global, 'setInterval'), jest.spyOn(global, 'clearInterval')];
  await show(<AccountView pages={pages} />);
  await screen.findByTestId('heart-block', {}, PATIENCE);
  // Pairs each delay above ten seconds with the timer returned by the same call, and leaves out
  // shorter intervals. It is a function because the tap below adds another call.
  const long = () =>
    start.mock.calls.flatMap(([, ms = 0], at) =>
      ms > 10_000 ? [{ ms, timer: start.mock.results[at].value }] : [],
    );
  const [cards, heart, trophy] = long().map(({ ms }) => ms);
  // Each delay is a fixed part plus a rest, and the three rests may fall to the blocks in any
  // order, hence the sorting. It compares as text, which works here because all three have five
  // digits. The shortest possible delay is 1000 + 10,000 = 11,000, still above the limit in
  // `long`.
  expect([cards - 6000, heart - 1000, trophy - 3000].sort()).toEqual([10_000, 15_000, 20_000]);
  fireEvent.press(screen.getByTestId('heart-block'));
  // The tap adds one timer for the heart with the same delay as before, and the other two aren't
  // set again.
  expect(long().map(({ ms }) => ms)).toEqual([cards, heart, trophy, heart]);
  screen.unmount();
  // Includes the heart's first timer, which the tap replaced.
  for (const { timer } of long()) expect(stop).toHaveBeenCalledWith(timer);
});

// The style is a string here and an array in the first test, and both lead to the colours of the
// theme. Without a style the default accent is expected.
test.each([
  [undefined, '#F14B17'],
  ['[0,1,0]', dark.dv],
])('with the style %s a screen is handed the accent %s', async (profileStyle, accent) => {
  const Accent = withColors(({ colors }: { colors: ProfileColors }) => <Text>{colors.dv}</Text>);
  await show(<Accent />, { profileStyle });
  expect(screen.getByText(accent)).toBeTruthy();
});

describe('the header of a screen that edits', () => {
  test.each([
    [false, 'Stäng', 0],
    [true, 'Avbryt', 1],
  ])('with changes %s it offers "%s", and saves %i times', async (dirty, leave, times) => {
    // Without changes the save button is disabled, so the same press leads to no call.
    const save = jest.fn();
    await show(<AccountUserView editing save={save} dirty={dirty} />);
    expect(screen.getByText(leave)).toBeTruthy();
    fireEvent.press(screen.getByText('Spara'));
    expect(save).toHaveBeenCalledTimes(times);
  });

  test.each([
    [9, 0],
    [30, 1],
  ])('at the age of %i it has %i ways to the avatar’s editor', async (age, ways) => {
    // The birth year is counted back from the current year, so the ages hold whenever the test
    // runs. There is no `save`, so the header has no save button.
    await show(<AccountUserView editing />, { birthYear: new Date().getFullYear() - age });
    expect(screen.queryByText('Spara')).toBeNull();
    expect(screen.queryAllByLabelText('Ändra din avatar')).toHaveLength(ways);
  });
});
