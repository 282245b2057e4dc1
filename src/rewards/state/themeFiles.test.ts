/*
 * Runs the theme picture installer against a fake phone and a fake service whose answer to each
 * request is the zip that a test has put together. The tests publish a theme list to the global
 * store, dispatch the installer's thunks, and then look at the files on the phone or at the
 * addresses in the store. Between them they cover which names are accepted, unpacking in pieces,
 * broken zips, replaced pictures and the repeated download at a later start. The zip must be set
 * before a download is dispatched, because the fake service reads it when a request comes.
 */
import { randomBytes } from 'node:crypto';

import { Unzip, zipSync } from 'fflate';

import { startFakeServices } from '@/app/testing/fakeServices';
import { allFiles, documentDirectory, playedFiles } from '@/app/testing/phone/fileSystem';
import { changeLife } from '@/app/testing/phone/life';
import { clock, takeNewPhone } from '@/app/testing/phone/phone';
import { pictureAt } from '@/app/testing/phone/pictures';
import { until } from '@/app/testing/waiting';
import { VIEWER_GROUPS } from '@/core/contest/rules';
import { globalStore } from '@/core/store/globalStore';
import { files } from '@/device/storage/files';
import { getThemesSuccess } from './pulseSlice';
import { downloadBundle, verifyThemeAssets, verifyThemes } from './themeFiles';

let zip: Uint8Array;

const local = () => globalStore.getState().pulse.themes.themes?.[0].local;

/**
 * Puts a list with one theme into the store. Its local address stands for one from an earlier run,
 * which must be replaced or removed.
 */
const publish = (version: number) => {
  const themes = [
    { theme: '1', assets: { fr: 'frames/1.png' }, local: { fr: 'blob:of-yesterday' } },
  ];
  globalStore.dispatch(getThemesSuccess({ version, themes }));
};

beforeEach(() => {
  takeNewPhone();
  startFakeServices(() => ({ body: zip }));
  publish(1);
});

test('of a zip, only "folder/name" is installed', async () => {
  const names = [
    'frames/1.png',
    'top.png',
    '../up.png',
    '/root.png',
    'a\\b/c.png',
    'a/b/c.png',
    'a/.DS_Store',
    'a/',
  ];
  // "../up.png" and "a/.DS_Store" do have the form "folder/name", so they are refused by the
  // separate checks for ".." and for that file name.
  zip = zipSync(Object.fromEntries(names.map((name) => [name, new Uint8Array(1)])));
  await globalStore.dispatch(downloadBundle('v2.zip'));
  const folder = `${documentDirectory}profileThemes`;
  expect(allFiles()).toEqual([`${folder}/frames/1.png`, `${folder}/installed`]);
});

describe('a large zip', () => {
  // Random bytes don't get smaller in a zip, so the zip stays a little over 600,000 bytes long.
  const picture = randomBytes(300_000);
  const names = ['frames/1.png', 'frames/2.png'];
  const whole = zipSync(Object.fromEntries(names.map((name) => [name, new Uint8Array(picture)])));
  const install = () => globalStore.dispatch(downloadBundle());
  const areInstalled = () =>
    names.every((name) =>
      picture.equals(Object(playedFiles.entries.get(`${documentDirectory}profileThemes/${name}`))),
    );

  test('is unpacked in pieces, with time for a finger in between', async () => {
    zip = whole;
    let turns = 0;
    const others = setInterval(() => turns++, 0);
    await install();
    clearInterval(others);
    // A good 600,000 bytes in pieces of 16,384 make 37 pieces, with a pause after each. Unpacked
    // in one go, the zip would leave the interval far fewer than 30 turns.
    expect([turns > 30, areInstalled()]).toEqual([true, true]);
  });

  test('rests while the phone is locked, so that a last heart leaves, and is then installed', async () => {
    zip = whole;
    const pieces = jest.spyOn(Unzip.prototype, 'push');
    const installing = install();
    // Ten of the 37 pieces are in by then, so the phone gets locked in the middle of the
    // unpacking.
    await until(() => pieces.mock.calls.length > 9);
    changeLife('background');
    const before = pieces.mock.calls.length;
    await new Promise((next) => clock.setTimeout(next, 50));
    expect(pieces).toHaveBeenCalledTimes(before);
    changeLife('active');
    await installing;
    expect(areInstalled()).toBe(true);
  });

  // A zip ends with the list of its files, so both cuts remove the end of that list. With 30 bytes
  // missing, both pictures still come out whole piece by piece. `unzipSync` then throws, which is
  // before the first file is written, so not even the stamp appears.
  test.each([
    ['its list', whole.length - 30],
    ['its last picture', 400_000],
  ])('that lacks %s installs nothing', async (_what, end) => {
    zip = whole.subarray(0, end);
    await install();
    expect(allFiles()).toEqual([]);
  });
});

test('a replaced picture shows, though a phone keeps the old one by its address', async () => {
  for (const drawing of ['old', 'new']) {
    zip = zipSync({ 'frames/1.png': new Uint8Array(Buffer.from(drawing)) });
    await globalStore.dispatch(downloadBundle());
    // Both drawings are installed under the same path. What sets their addresses apart is the
    // stamp with the time of the installation.
    expect(await pictureAt(local()?.fr)).toBe(drawing);
  }
});

test('if the pictures of a new list get lost on their way, the next start loads them', async () => {
  // `verifyThemeAssets` adds a standard theme for each viewer group. Without these backgrounds it
  // would find pictures missing, and each start would download again.
  const backgrounds = VIEWER_GROUPS.flatMap((group) => [`0_${group}.jpg`, `0_${group}_thumb.jpg`]);
  const names = ['frames/1.png', ...backgrounds.map((name) => `backgrounds/${name}`)];
  const whole = zipSync(Object.fromEntries(names.map((name) => [name, new Uint8Array(1)])));
  async function downloadsAtStart() {
    const before = jest.mocked(fetch).mock.calls.length;
    await globalStore.dispatch(verifyThemes());
    return jest.mocked(fetch).mock.calls.length - before;
  }
  zip = whole;
  // The first start finds no pictures and downloads them. The second finds them all, with a stamp
  // that ends in "v1".
  expect([await downloadsAtStart(), await downloadsAtStart()]).toEqual([1, 0]);

  publish(2);
  // Nine bytes are no zip, so this installation fails and leaves the pictures and the stamp of
  // version 1. The next start sees that "v1" doesn't fit version 2, although no picture is
  // missing.
  zip = whole.subarray(0, 9);
  await globalStore.dispatch(downloadBundle());
  zip = whole;
  expect([await downloadsAtStart(), await downloadsAtStart()]).toEqual([1, 0]);

  // As older releases have written it.
  await files.write('profileThemes/installed', '#1790000000000');
  // A stamp without a "v" isn't compared with the list's version, so it is enough that the
  // pictures are there.
  expect(await downloadsAtStart()).toBe(0);
});

test('a picture that is gone loses its address', async () => {
  expect(await globalStore.dispatch(verifyThemeAssets())).toBe(false);
  expect(local()).toEqual({});
});
