/* eslint-disable @typescript-eslint/no-require-imports -- the app may be loaded only after its backend has an address */
import 'react-native-gesture-handler/jestSetup';

import { fireEvent, render, screen, within } from '@testing-library/react-native/pure';
import { Text, View } from 'react-native';

import { pressBack } from '../testing/phone/backButton';
import { changeLife } from '../testing/phone/life';
import { clock, endCode, isAndroid } from '../testing/phone/phone';
import { PATIENCE } from '../testing/waiting';
import { openEyes } from './eyes';
import { faultsOfWorklet, looseTexts, watchWorklets, workletFaults } from './faults';
import { connectToBackend, isAsking, watchErrors, type ReactTestInstance } from './backend';
import { placesOf, TEN_PAGES } from './places';

const ADDRESS = 'lo@kvintora.example';
/** The number of somebody without an account. */
const PHONE_NUMBER = '0701740605';

/**
 * Paths that may lead on to another path by themselves. If any other path does so, the test fails,
 * because it couldn't check that path's own screen.
 */
const LEADS_ON =
  /^\/(|goDefault|signin|login|logout|intro|seasonschange|prediction|groups|quiz\/(init|game).*|offseason_artistinfo.*)$/;

jest.setTimeout(600_000);

const pause = (time: number) => new Promise((resolve) => clock.setTimeout(resolve, time));

const loadApp = () => ({
  ...(require('../App') as typeof import('../App')),
  ...(require('@/core/life/lifeActions') as typeof import('@/core/life/lifeActions')),
  ...(require('@/core/navigation/globalHistory') as typeof import('@/core/navigation/globalHistory')),
  ...(require('@/core/notices/notices') as typeof import('@/core/notices/notices')),
  ...(require('@/core/store/globalStore') as typeof import('@/core/store/globalStore')),
  ...(require('@/frame/routes/routeTable') as typeof import('@/frame/routes/routeTable')),
  ...(require('@/livetv/state/lrChatSlice') as typeof import('@/livetv/state/lrChatSlice')),
  ...(require('@/signin/state/session/logout') as typeof import('@/signin/state/session/logout')),
});

test('the checks find what ends an app on a phone', () => {
  const tabs = [{ content: <View /> }];
  const day = new Date();
  const plain = (size: number) => size;
  const worklet = () => {
    'worklet';
    return plain(tabs.length + Number(day));
  };
  expect(faultsOfWorklet(Object(worklet))).toEqual([
    'calls "plain", which is no worklet',
    'captures a React element in "tabs"',
    'captures a Date in "day"',
  ]);
  render(
    <View>
      {0}
      <Text>1</Text>
    </View>,
  );
  expect(looseTexts(screen.root)).toEqual(['The text "0" stands in a View.']);
  screen.unmount();
});

test('a viewer opens every route, a banner, a prompt and the menus, and a new one signs up', async () => {
  const backend = await connectToBackend();
  const errors = watchErrors();
  // Begin in the background: on a phone, the app's code may run before the app is in front.
  changeLife('background');
  watchWorklets();
  const eyes = await openEyes();
  const app = loadApp();
  const { dispatch } = app.globalStore;
  const faults = new Map<string, string>();

  function note(place: string, found: string[]) {
    for (const fault of found) if (!faults.has(fault)) faults.set(fault, `${place}: ${fault}`);
  }
  /** Waits until a screen has loaded and stands still, and notes its faults. */
  async function look(place: string) {
    for (let round = 0, calm = 0; round < 100 && calm < 2; round++) {
      await pause(40);
      const thrown = errors.take();
      if (!screen.toJSON()) throw new Error(`${place} ended the app: ${thrown.join('\n')}`);
      const root = screen.UNSAFE_root;
      note(place, [...thrown, ...workletFaults(), ...looseTexts(root)]);
      calm = eyes.look(root) || isAsking() ? 0 : calm + 1;
    }
    // A view that still slides in may cover others. So give new faults five seconds to go away, and
    // note those that stay.
    const isNew = (fault: string) => !faults.has(fault);
    for (let round = 0; round < 50 && eyes.faults().some(isNew); round++) {
      await pause(100);
      eyes.look(screen.UNSAFE_root);
    }
    note(place, eyes.faults());
    await eyes.paint(place, screen.UNSAFE_root);
  }
  async function press(name: string) {
    fireEvent.press(await screen.findByText(name, {}, PATIENCE));
    await look(name);
  }
  async function open(path: string) {
    void app.getHistory().navigate?.(path);
    await look(path);
  }
  async function comesBack() {
    const pathOf = () => app.getHistory().location?.pathname;
    const way = [pathOf()];
    for (const path of TEN_PAGES) {
      await open(path);
      way.push(pathOf());
    }
    expect(way.slice(1)).toEqual(TEN_PAGES);
    for (const path of way.slice(0, -1).reverse()) {
      expect(pressBack()).toBe(true);
      await look(`back at ${path}`);
      expect(pathOf()).toBe(path);
    }
    // Only on the first page does the back button leave the app.
    expect(pressBack()).toBe(false);
    changeLife('active');
  }
  const isTabRow = ({ type, props }: ReactTestInstance) =>
    typeof type === 'string' && /^tab(list|bar)$/.test(props.role ?? props.accessibilityRole);
  const tabs = () =>
    screen.root.findAll(isTabRow).flatMap((row) => within(row).queryAllByRole(/^(tab|button)$/));
  async function givesAddress(address: string) {
    await press('Logga in');
    await press('Fortsätt med e-postadress');
    fireEvent.changeText(screen.getByLabelText('E-POSTADRESS'), address);
    // The button can't be pressed until the screen is drawn with the address, so wait for that.
    await look('the address');
    await press('Fortsätt');
  }
  async function givesCodeTo(address: string) {
    await screen.findByText(/^Fyll i koden/, {}, PATIENCE);
    const sent = await fetch(`${backend.address}/control/codes?to=${address}`);
    fireEvent.changeText(
      screen.UNSAFE_getAllByProps({ selectionColor: 'transparent' })[0],
      (await sent.json()).code,
    );
  }
  async function registers() {
    await givesAddress('ny@kvintora.example');
    await press('Jag godkänner');
    await givesCodeTo('ny@kvintora.example');
    fireEvent.changeText(await screen.findByLabelText('MOBILNUMMER', {}, PATIENCE), PHONE_NUMBER);
    await look('the phone number');
    await press('Fortsätt');
    await givesCodeTo(PHONE_NUMBER);
    const wheel = await screen.findByLabelText('Födelseår', {}, PATIENCE);
    await look('the birth year');
    for (let year = 0; year < 20; year++) {
      fireEvent(wheel, 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
    }
    await screen.findByRole('button', { name: 'Fortsätt', disabled: false }, PATIENCE);
    await look('a chosen year');
    await press('Fortsätt');
    await press('Ja, fortsätt');
    await screen.findByText(/^Välkommen till ditt/, {}, PATIENCE);
    await look('the welcome');
    await press('Fortsätt');
    await screen.findByText('Piffa till din profilsida', {}, PATIENCE);
    await look('the introduction');
  }

  try {
    render(<app.App />);
    // From here on React draws each change by itself, without `act`, as on a phone.
    Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
    changeLife('active');
    await givesAddress(ADDRESS);
    await screen.findByText(/Fyll i koden/, {}, PATIENCE);
    // The back button must neither leave the app nor end a sign-in that waits for its code.
    if (isAndroid()) expect(pressBack()).toBe(true);
    await look('the code');
    screen.getByText(/Fyll i koden/);
    await givesCodeTo(ADDRESS);
    await screen.findByText('MER', {}, PATIENCE);
    if (isAndroid()) await comesBack();

    // Check that the screens really have data from the backend, before the voting closes.
    await open('/vote');
    await screen.findByLabelText(/^Hjärtrösta på/, {}, PATIENCE);

    const table = app.routeTable({
      isChild: false,
      hasStartOrder: true,
      lastLocations: [],
    });
    const wanted = String(process.env.PLACES ?? '/').split(' ');
    const places = placesOf(table.flatMap((route) => route.path ?? []));
    for (const path of places.filter((one) => wanted.some((start) => one.startsWith(start)))) {
      await open(path);
      const end = app.getHistory().location?.pathname;
      if (end !== path && !LEADS_ON.test(path)) faults.set(path, `${path} leads to ${end}`);
      for (let tab = 1; tab < tabs().length; tab++) {
        fireEvent.press(tabs()[tab]);
        await look(`${path}, tab ${tab + 1}`);
      }
    }

    // Only a press on the artist passes on the data that the artist's page needs.
    await open('/gamestate/4');
    fireEvent.press((await screen.findAllByLabelText(/Månsken över macken/, {}, PATIENCE))[0]);
    await screen.findByText('Låttext', {}, PATIENCE);
    await look('an artist of a past season');

    for (const menu of ['GRUPPER', 'MER']) {
      fireEvent.press(screen.getByText(menu));
      await look(menu);
    }
    await screen.findByText('Mina inställningar', {}, PATIENCE);

    dispatch(app.setActiveLrChat({ stream: 'lr1', name: 'Direkt' }));
    dispatch(app.openChatOverlay());
    await screen.findByTestId('tv-banner', {}, PATIENCE);
    if (!screen.queryByLabelText('Skriv här'))
      fireEvent.press(screen.getByLabelText('Visa chatten'));
    await screen.findByLabelText('Skriv här', {}, PATIENCE);
    await look('the live TV');
    dispatch(app.closeChatOverlay());

    dispatch(app.addNotice({ body: 'Ett meddelande' }));
    await screen.findByText('Ett meddelande', {}, PATIENCE);
    await look('a banner');

    for (const type of ['normal', 'error', 'terms'] as const) {
      dispatch(app.showPrompt('En fråga', [{ text: 'Ett svar' }], type));
      await look(`a prompt (${type})`);
      await press('Ett svar');
    }

    void dispatch(app.logout());
    await registers();
    expect([...faults.values()]).toEqual([]);
  } finally {
    screen.unmount();
    endCode();
    errors.stop();
    backend.stop();
  }
});
