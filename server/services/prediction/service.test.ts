/*
 * Runs the prediction calls against a test app, from storing picks to their points and the
 * scoreboards. Before each test, competitions 3 and 4 are opened, and `lo` gets a new token and
 * logs in with the device id that the later calls repeat. The tests then steer the contest through
 * control calls and read the outcome through the same calls that the app uses.
 */
import { testApp } from '../../testApp';

const app = testApp();
const udid = 'abcdefg';
/**
 * The songs of competition 3 by id, but with 302 and 303 swapped, so that results in the order of
 * the ids leave exactly two picks wrong.
 */
const PICKS = [301, 303, 302, 304, 305, 306, 307];
/**
 * Slots count from 1, so [301, 303] becomes { 1: 301, 2: 303 }.
 */
const bySlot = (picks: unknown[]) => Object.fromEntries(picks.map((one, at) => [at + 1, one]));

let lo: string;
/**
 * The default is read at each call, so it is the token from the latest `beforeEach`.
 */
const get = async (token = lo) => (await app.sealed('/prediction/get', token)).body;
const list = (path: string) => app.get(`/static/${path}`);
const set = (changes = {}) =>
  app.sealed('/prediction/set', lo, { cid: 3, udid, prediction: bySlot(PICKS), ...changes });

beforeEach(async () => {
  await app.control('state', { c: { p: [3, 4], pr: 2 } });
  lo = await app.tokenOf('lo');
  await app.sealed('/login/login', lo, { udid });
});

test('the login and "get" tell the same scored predictions', async () => {
  const record = await get();
  // The 46.5 points are four right picks (40) and two that are off by one (6.5). Competition 1
  // adds 56.5, which makes 103.
  expect(record).toMatchObject({
    2: { 1: 206, 7: 205, orderscore: 46.5 },
    3: false,
    score: { badge: 3, position: 23, total: 103, ordertotal: 103 },
  });
  expect(record[2].result.slice(0, 2)).toEqual([{ 206: 1 }, { 207: 0 }]);
  const { body } = await app.sealed('/login/login', lo, { udid });
  expect(body).toMatchObject({ county: '7', city: '701' });
  expect(body.data.predictions).toEqual(record);
  // A viewer without any points isn't ranked, so there is no `score` at all.
  expect(await get(await app.tokenOf('tuva'))).not.toHaveProperty('score');
});

test.each([
  ['a closed competition', { cid: 2 }, 'VOTING_CLOSED'],
  ['another device', { udid: 'another' }, 'UDID_MISMATCH'],
  ['six slots', { prediction: bySlot(PICKS.slice(1)) }, 'INVALID_INPUT'],
  ['a song twice', { prediction: bySlot([307, ...PICKS.slice(1)]) }, 'INVALID_INPUT'],
  ["another heat's song", { prediction: bySlot([401, ...PICKS.slice(1)]) }, 'INVALID_INPUT'],
])('%s is refused', async (_, changes, type) => {
  expect(await set(changes)).toEqual({ status: 400, body: { type } });
  expect((await get())[3]).toBe(false);
});

test('a prediction can be withdrawn while it is open, and is scored a while after "pr"', async () => {
  const withdraw = () => app.sealed('/prediction/delete', lo, { cid: 3, udid });
  await set();
  expect((await withdraw()).status).toBe(200);
  expect((await get())[3]).toBe(false);
  await set();

  const { results } = await list('5/results');
  // A competition is scored only when it has a result row for each song, hence all seven.
  // `toSorted` leaves `PICKS` as it is.
  const placed = PICKS.toSorted().map((eid, at) => ({ eid, cid: 3, dn: 0, fp: at + 1, nr: 2 }));
  await app.control('file', { path: '5/results', merge: { results: [...results, ...placed] } });
  await app.control('state', { c: { p: [4] } });
  expect((await withdraw()).body).toEqual({ type: 'VOTING_CLOSED' });

  // The service goes by the `pr` of three seconds ago, so the result is still empty here.
  await app.control('state', { c: { pr: 3 } });
  expect((await get())[3]).toEqual({ ...bySlot(PICKS), result: [] });
  // Moves the clock on by just the judging time. Five right picks and two off by one give 56.5,
  // and 103 + 56.5 = 159.5 is told as 159.
  const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3000);
  expect(await get()).toMatchObject({
    3: { orderscore: 56.5 },
    score: { badge: 2, position: 9, total: 159 },
  });
  later.mockRestore();
});

test('other services leave out the result of a prediction that isn’t judged', async () => {
  await app.control('sparse', { with: 'nulls' });
  await set();
  expect((await get())[3]).toEqual(bySlot(PICKS));
});

test('only friends who show their predictions are told of', async () => {
  // Each of these changes rules out another reason: `otto` hides existing predictions, `signe` has
  // none left, and `tuva` has some, so an empty record isn't why `tuva` is missing.
  await app.control('user', { userId: 'otto', contest: { predictionVisible: '0' } });
  await app.control('user', { userId: 'tuva', predictions: { 3: PICKS } });
  await app.control('user', { userId: 'signe', predictions: { 1: null, 2: null, 3: null } });
  const userIds = ['vera', 'otto', 'signe', 'tuva'];
  const { body } = await app.sealed('/friends/predictions', lo, { udid, userIds });
  expect(Object.keys(body)).toEqual(['vera']);
});

test('the lists hide who wants to be hidden, and a postal code moves a viewer in', async () => {
  const country = await list('predictionscoreboard');
  expect(country).toHaveLength(100);
  expect(country[0]).toMatchObject({ userId: 'vera', position: 1, badge: 1, total: 140 });
  // A hidden viewer keeps the row and the position, and only the names are blank.
  expect(country[7]).toMatchObject({ userId: '', username: '' });

  const town = await list('scoreboard/city/701');
  expect(town.location).toBe('Kvarnhamn');
  // The position counts within the town, but the badge still comes from the place in the whole
  // country.
  expect(town.data[6]).toMatchObject({ userId: 'lo', position: 7, badge: 3 });
  expect((await app.call('GET', '/static/scoreboard/county/8')).status).toBe(404);

  const [otto, udid] = [await app.tokenOf('otto'), 'abcdefg'];
  await app.sealed('/account/set-profiledata', otto, { udid, postal_code: '12345' });
  const login = await app.sealed('/login/login', otto, { udid });
  expect(login.body).toMatchObject({ county: '7', city: '701' });
  expect((await list('scoreboard/city/701')).data).toHaveLength(town.data.length + 1);
});
