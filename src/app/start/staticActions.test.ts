/*
 * Checks what the global store makes of state files, settings and pings when the answers are
 * outdated, damaged, late or refused. Each test fakes the services with a function that answers
 * requests, and dispatches the thunks itself, as the main loop would. Several tests poll more than
 * once, because what the store kept from one poll decides what the next one asks for.
 */
import { zipSync } from 'fflate';

import { startFakeServices } from '@/app/testing/fakeServices';
import { phoneRests, takeNewPhone } from '@/app/testing/phone/phone';
import { pictureAt } from '@/app/testing/phone/pictures';
import { pass } from '@/app/testing/waiting';
import { globalStore } from '@/core/store/globalStore';
import { lineupFile } from '@/lineup/state/testSeason';
import { STATIC_checkGeoRestriction, STATIC_getSettings, STATIC_getState } from './staticActions';

test.each([
  ['without a version is not asked for again', undefined, 1],
  ['that lags behind its version is asked for ever more rarely', 1, 9],
])('a list of themes %s, and its pictures are loaded once', async (_what, version, most) => {
  jest.useFakeTimers();
  takeNewPhone();
  const zip = zipSync({ 'frames/1.png': new Uint8Array(Buffer.from('frame')) });
  const themes = [{ theme: '1', assets: { fr: 'frames/1.png' } }];
  const sent = startFakeServices(({ url }) => {
    // Echoing the stored version keeps `refreshFiles` from asking for the settings. The empty
    // answer would make that call throw, and the poll would end before it reached the themes.
    const sv = globalStore.getState().app.settingsVersion;
    if (url.endsWith('/state')) return { body: { c: {}, sv, tv: 2 } };
    if (url.endsWith('.zip')) return { body: zip };
    return { body: url.endsWith('/themes') ? { version, bundle: {}, themes } : {} };
  });
  for (let poll = 0; poll < 60; poll++) {
    await globalStore.dispatch(STATIC_getState());
    await pass(10_000);
    await phoneRests();
  }
  const [theme] = globalStore.getState().pulse.themes.themes ?? [];
  expect(theme).toMatchObject(themes[0]);
  expect(await pictureAt(theme.local?.fr)).toBe('frame');
  const asked = (end: string) => sent.filter(({ url }) => url.endsWith(end)).length;
  expect(asked('.zip')).toBe(1);
  // A list of version 1 stays below the `tv` of 2, so `refreshFiles` finds it outdated at every
  // one of the 60 polls, yet at most 9 may lead to a request. A list without a version leaves
  // undefined in the store, and `refreshFiles` then skips the themes.
  expect(asked('/themes')).toBeLessThanOrEqual(most);
  jest.useRealTimers();
});

const services = ['static', 'login', 'vote', 'tavo', 'palvo'];
const bases = Object.fromEntries(services.map((name) => [name, 'https://a.example']));

test.each([
  [47, undefined],
  ['47', undefined],
  [48, 'OLDV_ANDROID'],
  [undefined, 'OLDV_ANDROID'],
])('an app of version 47 meets settings for version %j', async (year, refusal) => {
  startFakeServices(() => ({ body: { settings: { ...bases, year } } }));
  // The rejection is a report, an array whose first member is the failure itself.
  const reading = globalStore.dispatch(STATIC_getSettings()).then(
    () => undefined,
    ([failure]) => failure.message,
  );
  expect(await reading).toBe(refusal);
});

const BEFORE = { l: 0, s: 5, c: 3, p: [3], vc: '[301]', o: 301, r: '1:a' };

test.each([
  [{ vc: null }, { votingClosed: [] }],
  [{ vc: '' }, { votingClosed: [] }],
  [{ p: null }, { availPredictions: [] }],
  [{ o: '' }, { onStage: undefined }],
  [
    { o: null, ots: '', pr: null },
    { onStage: undefined, predictionResults: 0 },
  ],
])('a state file with %j still says that the show is live', async (poor, told) => {
  // The first file has `l` 0, so `live` can only become true if the second file is accepted in
  // spite of its poor member. That member must also replace the older value: a null `p` gives an
  // empty list, not the 3 from before.
  const states = [BEFORE, { ...BEFORE, l: 1, ...poor }];
  // The other files may fail here, because `STATIC_getState` stores the state before it asks for
  // them.
  startFakeServices(({ url }) =>
    url.endsWith('/state') ? { body: { c: states.shift(), n: null } } : { status: 500 },
  );
  for (let poll = 0; poll < 2; poll++) await globalStore.dispatch(STATIC_getState());
  const { current } = globalStore.getState().app.state;
  expect(current).toMatchObject({ live: true, competitionNr: 3, ...told });
});

test.each([
  ['with those of an older file nobody is disturbed', true, undefined],
  ['without any the viewer is told', false, 'UN-STAT-COMB'],
])('when the songs of a season fail, %s', async (_what, isStored, code) => {
  let isBroken = !isStored;
  let lv = 1;
  startFakeServices(({ url }) => {
    if (url.endsWith('/state'))
      return { body: { c: { s: 5 }, lv, rv: lv, sv: -1, fv: -1, pv: -1 } };
    return isBroken ? { status: 500 } : { body: { lineup: lineupFile() } };
  });
  await globalStore.dispatch(STATIC_getState());
  // A new version makes `refreshSeason` ask for the songs again, and this time the call fails.
  // Whether the viewer hears of it depends on `haveSongs`, for which the songs of version 1 are
  // enough.
  [isBroken, lv] = [true, 2];
  await globalStore.dispatch(STATIC_getState());
  expect(globalStore.getState().life.prompt?.code).toBe(code);
  expect(globalStore.getState().lineup.entries.length > 0).toBe(isStored);
});

test('the prompt that asks for a newer app goes when the settings file is corrected', async () => {
  let year = '99';
  startFakeServices(({ url }) => {
    if (url.endsWith('/state')) return { body: { c: {}, sv: 7, fv: -1, pv: -1 } };
    return { body: { settings: { ...bases, year } } };
  });
  const shown = async () => {
    await globalStore.dispatch(STATIC_getState());
    return globalStore.getState().life.prompt?.code;
  };
  expect(await shown()).toBe('KO-STAT-SETT');
  // Refused settings are never stored, so the stored version still differs from the `sv` of 7 and
  // each poll reads the file again. That is how the app notices the correction below.
  expect(await shown()).toBe('KO-STAT-SETT');
  year = '1';
  expect(await shown()).toBeUndefined();
});

test.each([
  [429, false],
  [503, false],
  [403, true],
])('a ping with status %i says that the viewer is abroad: %p', async (status, isAbroad) => {
  startFakeServices(() => ({ status }));
  await globalStore.dispatch(STATIC_checkGeoRestriction());
  expect(globalStore.getState().app.geoRestricted).toBe(isAbroad);
});

test('a ping from before the viewer came home says nothing any more', async () => {
  const answers: ((answer: { status?: number; body?: object }) => void)[] = [];
  startFakeServices(() => new Promise((resolve) => answers.push(resolve)));
  // Pings don't go through `alone`, so both run at once, and the first draws the older turn. Its
  // 403 comes last and can't claim that turn any more. Otherwise it would mark the viewer as
  // abroad.
  const pings = [1, 2].map(() => globalStore.dispatch(STATIC_checkGeoRestriction()));
  answers[1]({ body: { status: 'ok' } });
  await pings[1];
  answers[0]({ status: 403 });
  await pings[0];
  expect(globalStore.getState().app.geoRestricted).toBe(false);
});
