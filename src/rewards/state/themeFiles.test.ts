import { zipSync } from 'fflate';

import { startFakeServices } from '@/app/testing/fakeServices';
import { globalStore } from '@/core/store/globalStore';
import { getThemesSuccess } from './pulseSlice';
import { downloadBundle, verifyThemeAssets } from './themeFiles';

const mockDevice = new Set<string>();
let mockZip: Uint8Array;
jest.mock('@/device/storage/files', () => ({
  files: {
    fetchBytes: async () => mockZip,
    write: async (path: string) => void mockDevice.add(path),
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
  expect([...mockDevice]).toEqual(['profileThemes/frames/1.png']);
  expect(local()).toEqual({ fr: 'file:///profileThemes/frames/1.png' });
});

test('a picture that is gone loses its address', async () => {
  expect(await globalStore.dispatch(verifyThemeAssets())).toBe(false);
  expect(local()).toEqual({});
});
