/*
 * Plays the acts of the evening while faults strike the calls, then ends the storm and compares
 * the screens with the services. After each act it pauses and checks that every guest is still
 * signed in as themselves. The diary is written even if an act fails.
 */
import { writeFileSync } from 'node:fs';

import { expect } from '../support/app';
import { SEED } from '../support/chance';
import { acts } from './acts';
import { test } from './Evening';
import { screensAndServicesAgree } from './reckoning';
import { DECISIONS, FAULTS, LOGIN, MAKERS } from './Storm';

test.describe.configure({ timeout: 900_000 });
test.use({ hasAnySettings: true });

test(`the same evening in a storm of faults (SEED=${SEED})`, async ({ evening }, info) => {
  const storm = await evening.stormBegins();
  try {
    for (const [name, play] of acts) {
      storm.diary.push(`\n${name}`);
      evening.actBegins();
      await test.step(name, () => play(evening));
      await evening.pause();
      for (const guest of evening.guests) expect((await guest.me())?.userId).toBe(guest.userId);
    }
    await evening.stormEnds();
    await test.step('screens and services agree', () => screensAndServicesAgree(evening));
  } finally {
    const path = info.outputPath('storm.txt');
    writeFileSync(path, [`SEED=${SEED}, ${storm.calls} calls`, ...storm.diary].join('\n'));
    await info.attach('what struck', { path });
  }

  // A storm that missed something proves little: each kind of fault must have struck, and each of
  // the listed calls must have been struck after its work was done.
  expect(new Set(storm.struck.map(({ fault }) => fault))).toEqual(new Set(FAULTS));
  const lost = storm.struck.filter(({ fault }) => fault.endsWith('after the work'));
  expect(lost.map(({ call }) => call)).toEqual(
    expect.arrayContaining([...MAKERS, ...Object.keys(DECISIONS), LOGIN]),
  );
});
