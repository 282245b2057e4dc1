import { pass } from '@/app/testing/waiting';
import { startPrefetching, late } from './late';

const mockServer = { isDown: true, asked: [] as number[], looks: 0 };

/** As in a browser, where each file has to be fetched. */
jest.mock('./codeFiles', () => ({
  codeFiles: {
    areAtHand: false,
    async fetch(importIt: () => Promise<unknown>) {
      mockServer.asked.push(Date.now());
      await Promise.resolve();
      if (mockServer.isDown) throw new Error('missing');
      return importIt();
    },
    atOnce: () => undefined,
    isMissing: (failure: Error) => failure.message === 'missing',
    lookForRelease: () => void (mockServer.looks += 1),
    nextChance: (pause: number) => new Promise((resolve) => setTimeout(resolve, pause)),
    whenIdle: (work: () => void) => void setTimeout(work),
  },
}));

const MINUTE = 60_000;

test('while the server is down, it is asked for one file after each pause, and then for all', async () => {
  jest.useFakeTimers();
  const files = Array.from({ length: 22 }, (_, name) => late(async () => ({ name })));
  const askedIn = async (minutes: number) => {
    Object.assign(mockServer, { asked: [], looks: 0 });
    await pass(minutes * MINUTE);
    return [mockServer.asked.length, mockServer.looks];
  };
  startPrefetching();
  const [asked, looks] = await askedIn(1);
  expect(asked).toBeLessThanOrEqual(22 + 7);
  expect(looks).toBeLessThanOrEqual(8);
  const needed = setInterval(() => void files[0]().catch(() => {}), 1000);
  expect((await askedIn(10))[0]).toBeLessThanOrEqual(2 * 28);
  clearInterval(needed);

  // After a failure, the app pauses before it fetches the next file. Opening a view (`insist`)
  // fetches its file all the same. Once that file has come, the pause ends, and all others follow.
  mockServer.isDown = false;
  await expect(files[21].insist()).resolves.toEqual({ name: 21 });
  await pass(100);
  expect(files.map((file) => file.now()?.name)).toEqual(files.map((_, name) => name));
  jest.useRealTimers();
});
