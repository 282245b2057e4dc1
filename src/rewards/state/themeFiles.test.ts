import { zipSync } from 'fflate';

import { startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { getThemesSuccess } from './pulseSlice';
import { downloadBundle, verifyThemeAssets } from './themeFiles';

const mockDevice = new Map<string, string | Uint8Array>();
let mockZip: Uint8Array;
jest.mock('@/device/storage/files', () => ({
  files: {
    fetchBytes: async () => mockZip,
    write: async (path: string, content: string) => void mockDevice.set(path, content),
    read: async (path: string) => mockDevice.get(path),
    address: async (path: string) => (mockDevice.has(path) ? `file:///${path}` : null),
  },
}));

const local = () => globalStore.getState().pulse.themes.themes?.[0].local;

beforeEach(() => {
  mockDevice.clear();
  startFakeServices(() => ({}));
  const themes = [
    { theme: '1', assets: { fr: 'frames/1.png' }, local: { fr: 'blob:of-yesterday' } },
  ];
  globalStore.dispatch(getThemesSuccess({ version: 1, themes }));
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
  mockZip = zipSync(Object.fromEntries(names.map((name) => [name, new Uint8Array(1)])));
  await globalStore.dispatch(downloadBundle('v2.zip'));
  expect([...mockDevice.keys()]).toEqual(['profileThemes/frames/1.png', 'profileThemes/installed']);
  expect(local()?.fr).toMatch(/^file:\/\/\/profileThemes\/frames\/1.png#/);
});

test('a replaced picture gets another address, by which a phone keeps it', async () => {
  const addresses = new Set();
  for (const now of [1, 2]) {
    mockZip = zipSync({ 'frames/1.png': new Uint8Array([now]) });
    jest.spyOn(Date, 'now').mockReturnValueOnce(now);
    await globalStore.dispatch(downloadBundle());
    addresses.add(local()?.fr);
  }
  expect(addresses.size).toBe(2);
});

test('a picture that is gone loses its address', async () => {
  expect(await globalStore.dispatch(verifyThemeAssets())).toBe(false);
  expect(local()).toEqual({});
});
