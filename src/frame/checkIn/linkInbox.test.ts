import { changeLife, playedLife } from '@/app/testing/phone/life';
import { followLink, playedLinks } from '@/app/testing/phone/links';
import { endCode, isAndroid, phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import { until } from '@/app/testing/waiting';

const ARENA = 'https://arena.kvintora.example/?id=';

/** Starts the app anew. `opener` is the check-in code in the link that has opened it, or null. */
function startCode(opener: string | null) {
  endCode();
  jest.resetModules();
  playedLinks.opener = opener && ARENA + opener;
  const { openLinkInbox, readCodes } =
    jest.requireActual<typeof import('./linkInbox')>('./linkInbox');
  openLinkInbox();
  return {
    /** Somebody signs in. Each code for this viewer is added to `codes`. */
    signIn() {
      const codes: string[] = [];
      const signOut = readCodes((code) => codes.push(code));
      return { codes, signOut };
    },
    /** A link is opened while the app runs. */
    async scan(code: string) {
      followLink(ARENA + code);
      await phoneRests();
    },
    /**
     * The app comes to the front, and the phone names this link as the one that has opened it. On
     * Android it may be a new link, because the app's code can run on after its window was closed.
     */
    async openWindow(code: string) {
      playedLinks.opener = ARENA + code;
      changeLife('active');
      await phoneRests();
    },
  };
}

async function start(opener: string | null) {
  const app = startCode(opener);
  await phoneRests();
  return app;
}

beforeEach(takeNewPhone);
afterEach(() => jest.useRealTimers());

if (isAndroid())
  test('a code that has opened the app counts once, at later starts and for the next viewer too', async () => {
    const app = await start('ARENA-3');
    const first = app.signIn();
    await app.scan('KIOSK-12');
    await app.openWindow('KIOSK-13');
    expect(first.codes).toEqual(['ARENA-3', 'KIOSK-12', 'KIOSK-13']);
    first.signOut();
    await app.openWindow('KIOSK-13');
    expect(app.signIn().codes).toEqual([]);
    for (const again of ['ARENA-3', 'KIOSK-12', 'KIOSK-13']) {
      expect((await start(again)).signIn().codes).toEqual([]);
    }
  });

test('a code that is scanned again while the app runs counts again', async () => {
  const app = await start('ARENA-3');
  const { codes } = app.signIn();
  await app.scan('ARENA-3');
  expect(codes).toEqual(['ARENA-3', 'ARENA-3']);
});

if (!isAndroid())
  test('a code that opens an iPhone’s closed app a second time counts again', async () => {
    expect((await start('ARENA-3')).signIn().codes).toEqual(['ARENA-3']);
    await phoneRests();
    // After a restart the phone names the last link again, though nobody has scanned it again.
    void jest.requireActual('@/device/system/restart').restart();
    await until(() => playedLife.restarts > 0);
    expect((await start('ARENA-3')).signIn().codes).toEqual([]);
    jest.useFakeTimers({ now: Date.now() + 3 * 60_000, doNotFake: ['setImmediate', 'nextTick'] });
    const app = await start('ARENA-3');
    expect(app.signIn().codes).toEqual(['ARENA-3']);
    await app.openWindow('ARENA-3');
    expect(app.signIn().codes).toEqual([]);
  });

test('whoever scans during the sign-in is checked in after it, also after a restart', async () => {
  await start('ARENA-3');
  const app = await start('ARENA-3');
  await app.scan('ARENA-3');
  await app.scan('KIOSK-12');
  expect(app.signIn().codes).toEqual(['ARENA-3', 'KIOSK-12']);
});

test('codes reach the app in a new window, also if the old window goes last', async () => {
  const app = await start(null);
  const old = app.signIn();
  const { codes } = app.signIn();
  old.signOut();
  await app.scan('ARENA-3');
  expect(codes).toEqual(['ARENA-3']);
});

test('a code counts once, though a start tells several times that the app is in front', async () => {
  const { codes } = startCode('ARENA-3').signIn();
  changeLife('active');
  await phoneRests();
  expect(codes).toEqual(['ARENA-3']);
});
