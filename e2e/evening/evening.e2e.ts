import { acts } from './acts';
import { test } from './Evening';
import { screensAndServicesAgree } from './reckoning';

test.describe.configure({ timeout: 600_000 });
// Everything must work without motions too. Most other tests run with them.
test.use({ reducedMotion: 'reduce' });

test('one evening, with three viewers on three devices', async ({ evening }) => {
  for (const [name, play] of acts) await test.step(name, () => play(evening));
  await test.step('screens and services agree', () => screensAndServicesAgree(evening));
});
