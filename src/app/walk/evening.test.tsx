/* eslint-disable @typescript-eslint/no-require-imports -- each start runs the code anew */
import 'react-native-gesture-handler/jestSetup';

import { playedCalls } from '../testing/phone/calls';
import { allFiles } from '../testing/phone/fileSystem';
import { playedKeyboard } from '../testing/phone/keyboard';
import { changeLife, playedLife } from '../testing/phone/life';
import { playedMessages, receive, tapMessage } from '../testing/phone/messages';
import { clock, endCode, isAndroid } from '../testing/phone/phone';
import { playedScreen } from '../testing/phone/screen';
import { PATIENCE } from '../testing/waiting';
import { connectToBackend, watchErrors } from './backend';

// Other tests skip the pauses that the app makes while it starts. This one waits, as people do.
jest.unmock('@/device/system/startOptions');
jest.setTimeout(600_000);

const ADDRESS = 'lo@kvintora.example';
/**
 * How many milliseconds a press of the heart lasts. That is more than the heart's ring needs to
 * fill, and still gives only one heart. On a busy machine it may be too short, so `givesHeart`
 * presses again.
 */
const HOLD = 7000;
/** Files that the phone has after the first start, and must not load again. */
const KEPT = /_i18n_|set_settings_|\.zip|static\/(\d+\/combined|features|rankdata|themes)/;

interface Call {
  seq: number;
  path: string;
  status: number;
}

const pause = (time: number) => new Promise((resolve) => clock.setTimeout(resolve, time));

async function until(what: string, isSo: () => unknown): Promise<void> {
  const end = Date.now() + PATIENCE.timeout;
  while (!(await isSo())) {
    if (Date.now() > end) throw new Error(`It never happens that ${what}.`);
    await pause(100);
  }
}

/** The modules of the simulated phone, which are loaded anew with the app's code. */
const loadPhone = () => ({
  ...(require('../testing/phone/life') as typeof import('../testing/phone/life')),
  ...(require('../testing/phone/keyboard') as typeof import('../testing/phone/keyboard')),
  ...(require('./eyes') as typeof import('./eyes')),
});

const loadApp = () => ({
  ...(require('../App') as typeof import('../App')),
  ...(require('@/core/navigation/globalHistory') as typeof import('@/core/navigation/globalHistory')),
  ...(require('@/core/store/globalStore') as typeof import('@/core/store/globalStore')),
  ...(require('@/device/system/restart') as typeof import('@/device/system/restart')),
  ...(require('@/livetv/state/openLiveTv') as typeof import('@/livetv/state/openLiveTv')),
});

/** Starts the app anew, as after its process has ended: nothing in its memory is left. */
async function start() {
  endCode();
  jest.resetModules();
  const phone = loadPhone();
  const library =
    require('@testing-library/react-native/pure') as typeof import('@testing-library/react-native/pure');
  phone.playFields();
  const eyes = await phone.openEyes();
  const app = loadApp();
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
  library.render(<app.App />);
  // From here on React draws each change by itself, without `act`, as on a phone.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  const { screen } = library;

  /** Lays out the screen until nothing on it changes its place or size any more. */
  async function look() {
    for (let calm = 0; calm < 2;) {
      await pause(40);
      calm = eyes.look(screen.UNSAFE_root) ? 0 : calm + 1;
    }
  }
  return {
    ...app,
    screen,
    look,
    path: () => app.getHistory().location?.pathname,
    async open(path: string) {
      void app.getHistory().navigate?.(path);
      await look();
    },
    async press(name: string) {
      library.fireEvent.press(await screen.findByText(name, {}, PATIENCE));
      await look();
    },
    /** Types into a field that opens the keyboard by itself. */
    async write(field: typeof screen.root, text: string) {
      await until('the keyboard opens', () => playedKeyboard.height);
      library.fireEvent.changeText(field, text);
      await look();
    },
    async givesHeart() {
      const given = () => JSON.stringify(app.globalStore.getState().votes.users);
      const before = given();
      while (given() === before) {
        const heart = await screen.findByLabelText(/^Hjärtrösta på/, {}, PATIENCE);
        await library.userEvent.setup().longPress(heart, { duration: HOLD });
        await pause(1000);
      }
    },
  };
}

test('a viewer signs in, votes, watches, and finds everything again at the next start', async () => {
  const errors = watchErrors();
  const backend = await connectToBackend();
  playedCalls.fetch = fetch;
  const ask = async (question: string) =>
    (await playedCalls.fetch(`${backend.address}/control/${question}`)).json();
  const order = (name: string, body: object) =>
    playedCalls.fetch(`${backend.address}/control/${name}`, {
      method: 'POST',
      body: JSON.stringify(body),
    });
  const calls = async (since = 0): Promise<Call[]> => ask(`log?since=${since}`);
  const hearts = async () =>
    (await calls()).filter(({ path, status }) => path === '/vote/set' && status === 200).length;
  const downloads = async (since?: number) =>
    (await calls(since)).filter(({ path }) => KEPT.test(path)).map(({ path }) => path);

  try {
    // Keep one song on stage, however long the test takes.
    await order('state', { c: { o: 304 } });
    // Nobody has asked yet whether the app may show messages, so it asks at its first start.
    playedMessages.permission = -1;
    let app = await start();
    await app.press('Logga in');
    await app.press('Fortsätt med e-postadress');
    await app.write(app.screen.getByLabelText('E-POSTADRESS'), ADDRESS);
    await app.press('Fortsätt');
    await app.screen.findByText(/^Fyll i koden/, {}, PATIENCE);
    // To read the code, Lo opens another app.
    changeLife('background');
    const { code } = await ask(`codes?to=${ADDRESS}`);
    await pause(1000);
    changeLife('active');
    await app.write(app.screen.UNSAFE_getAllByProps({ selectionColor: 'transparent' })[0], code);
    await app.screen.findByText('MER', {}, PATIENCE);

    await app.open('/vote');
    await app.givesHeart();
    await until('a heart arrives', async () => (await hearts()) === 1);
    // Lock the phone right after the next heart. That heart must arrive all the same.
    await app.givesHeart();
    changeLife('background');
    await pause(1000);
    if (!isAndroid()) {
      playedLife.isSuspended = true;
      await pause(1000);
    }
    changeLife('active');
    await until('a heart arrives from a locked phone', async () => (await hearts()) === 2);

    tapMessage({ messageId: 'm1', data: { link: '/gamestate' }, fcmOptions: {} });
    await until('the message leads on', () => app.path() === '/gamestate');

    app.globalStore.dispatch(app.openLiveTv());
    await app.screen.findByTestId('tv-banner', {}, PATIENCE);
    await until('the screen turns', () => playedScreen.shown === 'landscape');
    await app.look();
    app.globalStore.dispatch(app.leaveLiveTv());
    await until('the screen turns back', () => playedScreen.shown === 'portrait');
    // The app restarts itself if its window has another size for a second. The turns of the screen
    // for live TV mustn't cause that.
    await pause(2000);
    expect(playedLife.restarts).toBe(0);

    await app.open('/account/profile_select');
    await app.press('Språk');
    await app.press('English');
    await app.screen.findByText('Language', {}, PATIENCE);
    expect(await downloads()).not.toEqual([]);

    const { seq: restart } = (await calls()).at(-1)!;
    void app.restart();
    await until('the code restarts', () => playedLife.restarts);
    app = await start();
    await app.screen.findByText('MORE', {}, PATIENCE);
    await until('the app has asked for all that it needs', async () =>
      (await calls(restart)).some(({ path }) => path === '/account/subscribe'),
    );
    // This file is written after the last picture. Before, the next start loads all of them again.
    await until('the theme pictures are unpacked', () =>
      allFiles().some((file) => file.endsWith('profileThemes/installed')),
    );

    changeLife('background');
    await pause(1000);
    const { seq } = (await calls()).at(-1)!;
    if (isAndroid()) {
      // All phones get the message at once, and run for a moment. They mustn't call a service then:
      // it would be flooded.
      receive({ messageId: 'm2', data: { title: 'Nu börjar det', link: '/vote' }, fcmOptions: {} });
      await until('the phone sleeps again', () => !playedLife.tasks.size);
      await pause(1000);
      expect(await calls(seq)).toEqual([]);
    }
    playedLife.state = 'active';
    app = await start();
    await app.screen.findByText('MORE', {}, PATIENCE);
    await pause(3000);
    expect(await downloads(seq)).toEqual([]);
    expect(await hearts()).toBe(2);
    expect(errors.take()).toEqual([]);
  } finally {
    errors.stop();
    endCode();
    backend.stop();
  }
});
