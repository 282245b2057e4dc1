/*
 * Drives the local backend over HTTP and checks what the `/control/…` calls do to it. Each test
 * gives an order through `app.control` and then reads the public paths, to see the show, the
 * published files, the planned failures or the error text that result. Time passes only by
 * replacing `Date.now`, which is restored after each test.
 */
import { request } from 'node:http';
import { testApp } from './testApp';

const app = testApp();

afterEach(() => jest.restoreAllMocks());

const state = () => app.get('/static/state');
/**
 * `new Date()` doesn't go through the replaced `Date.now`, so seconds count from the real present
 * and don't add up: 600 and then 621 are 21 seconds apart.
 */
const inSeconds = (seconds: number) =>
  jest.spyOn(Date, 'now').mockReturnValue(new Date().getTime() + seconds * 1000);

describe('the show', () => {
  it('goes on by itself, with the next step always announced', async () => {
    const { c, n } = await state();
    expect(c).toMatchObject({ l: 1, v: 1, s: 5, c: 3, r: '1:', o: 301 });
    expect(n.ts - Date.now()).toBeLessThan(120_000);
    // A song lasts 40 seconds, so one second later the announced state must be the current one.
    // Only `ts` is gone from it, and toEqual treats an undefined member as absent.
    inSeconds(41);
    const later = await state();
    expect(later.c).toEqual({ ...n, ts: undefined });
    expect(later.n.o).toBe(303);
  });

  it('stands still for a director, whose own next step still comes due', async () => {
    await app.control('state', { c: { o: 304, v: 0 } });
    // The first order drops the step that was already planned, so even ten minutes change nothing.
    inSeconds(600);
    expect(await state()).toMatchObject({ c: { o: 304, v: 0, s: 5 } });
    expect((await state()).n).toBeUndefined();

    // `Date.now()` is still 600 seconds ahead here, so the switch is due at about 620: not yet at
    // the next read, but at 621. The order names no `v`, so the 0 from before stays.
    await app.control('state', { n: { o: 305, ts: Date.now() + 20_000 } });
    expect((await state()).c.o).toBe(304);
    inSeconds(621);
    const switched = await state();
    expect(switched.c).toMatchObject({ o: 305, v: 0 });
    expect(switched.n).toBeUndefined();
  });
});

it('publishes a changed file under versions that the state announces', async () => {
  const swedish = async () => (await app.get('/i18n/master_languages.json?nr=0.1')).sv.v;
  // Texts have no version in the state. Theirs is in the list of languages, and is also part of
  // the file's name.
  const [before, texts] = [await state(), await swedish()];
  await app.control('file', { path: '5/lineup', merge: { year: 2031, season: { logo: null } } });
  await app.control('file', { path: 'settings', merge: { settings: { year: 48 } } });
  await app.control('file', { path: 'i18n/se-SV', merge: { translation: { hello: 'Hej' } } });

  expect(await state()).toMatchObject({ lv: before.lv + 1, sv: before.sv + 1, rv: before.rv });
  // Members that the order doesn't name, such as `short`, survive the merge, while null removes
  // `logo`.
  const { lineup } = await app.get('/static/5/combined');
  expect(lineup).toMatchObject({ version: before.lv + 1, year: 2031, season: { short: 'kv' } });
  expect(lineup.season).not.toHaveProperty('logo');
  expect((await app.get('/static/settings')).settings).toMatchObject({
    year: 48,
    version: before.sv + 1,
    tavo: `${app.address()}/tavo`,
  });
  const version = await swedish();
  expect(version).toBe(texts + 1);
  expect((await app.get(`/i18n/se-SV_i18n_${version}.json`)).translation).toMatchObject({
    v: version,
    hello: 'Hej',
  });
});

describe('planned failures', () => {
  it('follow one another, for one method or all, and can be taken back', async () => {
    const fail = (order: object) => app.control('fail', { path: '/vote/ping', ...order });
    const ping = () => app.call('GET', '/vote/ping');

    // This one is for POST only, so the GET pings below pass it over and get 503, 500 twice, a
    // dropped connection and then the true answer.
    await fail({ path: 'POST /vote/ping', status: 418 });
    await fail({ status: 503, body: null });
    await fail({ status: 500, times: 2 });
    await fail({ drop: true });
    expect(await ping()).toEqual({ status: 503, body: null });
    expect(await ping()).toEqual({ status: 500, body: {} });
    expect((await ping()).status).toBe(500);
    await expect(ping()).rejects.toThrow();
    expect((await ping()).status).toBe(200);

    await fail({ status: 500, times: 9 });
    // Zero times takes back the nine failures planned just before.
    await fail({ times: 0 });
    expect((await ping()).status).toBe(200);
  });

  it('seal a planned success and delay a true one', async () => {
    const { accessToken } = await app.control('user', { userId: 'lo' });
    const login = () => app.sealed('/login/login', accessToken, { udid: 'abcdefg' });
    // A planned status with a body replaces the true answer. The delay further down has no status,
    // so the real login still answers, only later.
    await app.control('fail', { path: '/login/login', status: 200, body: { pt: 0 } });
    expect((await login()).body).toEqual({ pt: 0 });

    await app.control('fail', { path: '/login/login', delayMs: 150 });
    const before = performance.now();
    expect((await login()).body).toMatchObject({ jury: 4 });
    // Ten milliseconds less than the delay, to leave room for an inexact timer.
    expect(performance.now() - before).toBeGreaterThan(140);
  });
});

it.each([
  ['state', { x: 1 }, 'There is no member "x" here.'],
  ['file', { path: 'nope', merge: {} }, 'There is no file "nope".'],
  ['fail', { path: 'vote/ping', status: 500 }, '"path" must look like'],
  ['user', { userId: 'nobody' }, 'There is no viewer "nobody".'],
  ['event', { field: 'onNothing', payload: {} }, 'Nobody can subscribe to "onNothing".'],
])('tells what is wrong with a wrong call of %s', async (order, body, message) => {
  const answer = await app.call('POST', `/control/${order}`, { body });
  expect(answer.status).toBe(400);
  expect(answer.body.message).toContain(message);
});

it('hears no other page than those of this computer', async () => {
  const statusFor = (headers: Record<string, string>) =>
    new Promise((resolve, reject) => {
      // `node:http` sends Host and Origin just as given, which `fetch` doesn't promise.
      request(`${app.address()}/control/log`, { headers }, (response) => {
        // The body isn't needed, but must be drained for the response to end.
        response.resume();
        resolve(response.statusCode);
      })
        .on('error', reject)
        .end();
    });
  expect(await statusFor({})).toBe(200);
  expect(await statusFor({ Origin: 'http://localhost:8081' })).toBe(200);
  expect(await statusFor({ Origin: 'https://evil.example' })).toBe(403);
  // Browsers send the word "null" for a page without an origin of its own, such as a sandboxed
  // frame.
  expect(await statusFor({ Origin: 'null' })).toBe(403);
  expect(await statusFor({ Host: 'evil.example:4000' })).toBe(403);
  // Begins with "localhost" but is another host, so comparing only the beginning would not do.
  expect(await statusFor({ Host: 'localhost.evil.example' })).toBe(403);
});
