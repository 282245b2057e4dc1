/*
 * Lists measurements of the app in a browser, each with a unit and either a limit or the same
 * measurement for the blank app. `on` turns a piece of work into a `measure` function: it opens a
 * page, hands it over with the address, closes it and returns the number. Many figures first bring
 * the app to a state, by `timeTo`, `signedIn` or presses, and then pass an action to a counter
 * such as `commits`, so that the preparation stays out of the count.
 */
import type { Browser } from '@playwright/test';

import { bigRecord } from './bigRecord';
import { order, signedIn } from './signedIn';
import { WatchedPage } from './watchedPage';

export interface Place {
  browser: Browser;
  address: string;
}

export interface Figure {
  name: string;
  unit: string;
  /** What is still good. */
  most?: number;
  measure(place: Place): Promise<number>;
  /** The same for the blank app. */
  blank?(place: Place): Promise<number>;
}

/**
 * Gives a function and not a promise, so that the wait can be handed to `commits` or `scriptTime`
 * as the action to watch. To wait on the spot, call the result too: `seconds(1)()`.
 */
const seconds = (count: number) => () =>
  new Promise((resolve) => setTimeout(resolve, count * 1000));

/** Opens a page for one measurement. */
const on =
  (work: (watched: WatchedPage, address: string) => Promise<number>, slow = 1) =>
  async ({ browser, address }: Place): Promise<number> => {
    const watched = await WatchedPage.open(browser, { slow });
    const value = await work(watched, address);
    await watched.close();
    return value;
  };

const QUARTER = 4;
const WELCOME = 'Logga in';

const idle = (path: string): Figure => ({
  name: `Commits in ten idle seconds on ${path}`,
  unit: '',
  most: 0,
  measure: on(async (watched, address) => {
    await signedIn(watched, address, path);
    return watched.commits(seconds(10));
  }),
});

async function press(watched: WatchedPage, name: string): Promise<void> {
  await watched.page.getByRole('button', { name }).first().click();
  await seconds(1)();
}

export const figures: Figure[] = [
  {
    name: 'First usable screen at a quarter of the processor’s speed',
    unit: 'ms',
    measure: on((watched, address) => watched.timeTo(`${address}?waits=0`, WELCOME), QUARTER),
    blank: on((watched, address) => watched.timeTo(address, 'Blank'), QUARTER),
  },
  {
    name: 'JavaScript until then, compressed',
    unit: 'kB',
    measure: on(async (watched, address) => {
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      return watched.script / 1000;
    }),
    blank: on(async (watched, address) => {
      await watched.timeTo(address, 'Blank');
      return watched.script / 1000;
    }),
  },
  {
    name: 'Memory after the start',
    unit: 'MB',
    measure: on(async (watched, address) => {
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      return watched.memory();
    }),
    blank: on(async (watched, address) => {
      await watched.timeTo(address, 'Blank');
      return watched.memory();
    }),
  },
  {
    name: 'Main thread for one write of a 5 MB state',
    unit: 'ms',
    most: 4,
    measure: on(async (watched, address) => {
      const { page } = watched;
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      await seconds(1)();
      const record = JSON.stringify(bigRecord(52));
      await page.evaluate((k19) => (window as any).app.device.storage.write({ k19 }), record);
      // Opened again after the write, so that the app can start with the large record.
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      await seconds(3)();
      const change = (value: number) =>
        page.evaluate(
          (data) => void (window as any).app.store.dispatch({ type: 'setTopics', data }),
          value,
        );
      // One change goes ahead unmeasured. The measured one sends 3 and not 2 again, so that its
      // value is a new one.
      await change(2);
      await seconds(1)();
      // An idle second can cost script time too, so it is taken as the base: 12 ms with the write
      // and 9 ms without give 3, which is within the limit of 4.
      const nothing = await watched.scriptTime(seconds(1));
      const write = await watched.scriptTime(() => change(3).then(seconds(1)));
      // Noise can make the idle second the dearer one; the result is then 0 and not negative.
      return Math.max(0, write - nothing);
    }),
  },
  {
    name: 'Carrying a 5 MB record to today’s shape, by the time to parse it',
    unit: '',
    most: 0.5,
    measure: on(async (watched, address) => {
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      // The record travels as text, so that it is both parsed and migrated in the page, by the
      // same processor. The ratio then depends less on the machine: 40 ms to parse and 12 ms to
      // migrate give 0.3.
      return watched.page.evaluate(
        (text) => {
          const begun = performance.now();
          const record = JSON.parse(text);
          const parsed = performance.now();
          (window as any).app.migrate(record, 0);
          return (performance.now() - parsed) / (parsed - begun);
        },
        JSON.stringify(bigRecord(0)),
      );
    }),
  },
  {
    name: 'Commits in five seconds of the start-up screen',
    unit: '',
    most: 25,
    measure: on(async (watched, address) => {
      await watched.page.goto(address);
      return watched.commits(seconds(5));
    }),
  },
  ...['/feed/init', '/gamestate', '/vote'].map(idle),
  {
    name: 'Commits from a press on MER to the end of its slide',
    unit: '',
    most: 2,
    measure: on(async (watched, address) => {
      await signedIn(watched, address, '/feed/init');
      return watched.commits(() => press(watched, 'MER'));
    }),
  },
  {
    name: 'Commits for five letters of an e-mail address',
    unit: '',
    most: 5,
    measure: on(async (watched, address) => {
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      await press(watched, WELCOME);
      await press(watched, 'Fortsätt med e-postadress');
      // The presses above are over before the counting starts. Five characters with a limit of 5
      // allow one commit for each.
      return watched.commits(() => watched.page.keyboard.type('anna.', { delay: 100 }));
    }),
  },
  {
    name: 'Commits for one turn of the wheel of birth years',
    unit: '',
    most: 1,
    measure: on(async (watched, address) => {
      const { page } = watched;
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      // A sign-in that was left at this step opens there.
      await page.evaluate((action) => void (window as any).app.store.dispatch(action), {
        type: 'setStep',
        data: 9,
      });
      await seconds(1)();
      await watched.timeTo(`${address}?waits=0`, WELCOME);
      await press(watched, WELCOME);
      const { y, height } = (await page.getByRole('slider').boundingBox())!;
      // The button that was pressed draws itself anew as it loses the focus.
      await page.mouse.click(200, y + height / 2);
      await seconds(1)();
      return watched.commits(async () => {
        // The pointer still rests where it clicked, at half the height of the wheel, so the drag
        // starts there and goes up by 100 pixels. The two seconds after it keep the wheel's coming
        // to rest within the count.
        await page.mouse.down();
        await page.mouse.move(200, y + height / 2 - 100, { steps: 20 });
        await page.mouse.up();
        await seconds(2)();
      });
    }),
  },
  {
    name: 'Commits for one tap on the heart',
    unit: '',
    most: 1,
    measure: on(async (watched, address) => {
      await signedIn(watched, address, '/vote');
      return watched.commits(async () => {
        await watched.page
          .getByRole('button', { name: /^Hjärtrösta/ })
          .first()
          .click();
        await seconds(0.3)();
      });
    }),
  },
  {
    name: 'Late frames in ten seconds of a beating heart, at a quarter',
    unit: '',
    measure: on(async (watched, address) => {
      await signedIn(watched, address, '/vote');
      return watched.lateFrames();
    }, QUARTER),
    blank: on(async (watched, address) => {
      await watched.timeTo(address, 'Blank');
      // The blank app gets an endless pulse of its own, so that the beating heart is compared with
      // a page that also has something to animate.
      await watched.page.evaluate(() => {
        const turn = { transform: ['scale(1)', 'scale(1.1)', 'scale(1)'] };
        document.body.animate(turn, { duration: 2000, iterations: Infinity });
      });
      return watched.lateFrames();
    }, QUARTER),
  },
  {
    name: 'Commits for one unread message',
    unit: '',
    most: 1,
    measure: on(async (watched, address) => {
      await signedIn(watched, address, '/feed/init');
      return watched.commits(async () => {
        const payload = { userId: 'lo', groupId: '7', count: 3 };
        await order(address, 'event', { field: 'onUserUnreadMessages', payload });
        await seconds(1)();
      });
    }),
  },
  {
    name: 'A silent login, by the time of each answer it waits for',
    unit: '',
    most: 3.5,
    measure: on(async (watched, address) => {
      await signedIn(watched, address, '/feed/init');
      // Ordered after the sign-in, which would otherwise be slowed as well. An answer on these
      // paths now takes a second, so the seconds measured below tell how many answers are waited
      // for one after another.
      for (const path of ['/palvo/users/me/profile', '/login/login', '/graphql']) {
        await order(address, 'fail', { path, delayMs: 1000, times: 99 });
      }
      const { page } = watched;
      await page.goto(`${address}?waits=0`, { waitUntil: 'commit' });
      // `waitForFunction` ends with the first truthy value, here the time in the page at which
      // loading was seen to be over.
      const loaded = await page.waitForFunction(() => {
        const life = (window as any).app?.store.getState().life;
        return life && !life.appLoading && performance.now();
      });
      const ready = await page.waitForFunction(
        () => (window as any).app.store.getState().life.appReady && performance.now(),
      );
      // Both times count from the same navigation: 2,200 and 5,300 ms give 3.1, within 3.5.
      return (Number(await ready.jsonValue()) - Number(await loaded.jsonValue())) / 1000;
    }),
  },
  {
    name: 'Sockets of a signed-in viewer',
    unit: '',
    most: 1,
    measure: on(async (watched, address) => {
      await signedIn(watched, address, '/feed/init');
      return watched.sockets;
    }),
  },
  {
    name: 'Memory after ten visits to the start field, by that after two',
    unit: '',
    most: 1.1,
    measure: on(async (watched, address) => {
      await signedIn(watched, address, '/feed/init');
      const visit = async () => {
        for (const path of ['/gamestate', '/feed/init']) {
          await watched.page.evaluate((to) => (window as any).app.navigate(to), path);
          await seconds(1)();
        }
      };
      await visit();
      await visit();
      // The base is taken after two visits, so that what the first ones load and keep doesn't pass
      // for growth. The loop starts at 2 and adds eight, which makes ten: 50 MB and then 54 give
      // 1.08.
      const second = await watched.memory();
      for (let count = 2; count < 10; count++) await visit();
      return (await watched.memory()) / second;
    }),
  },
];
