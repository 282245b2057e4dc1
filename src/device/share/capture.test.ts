import { unchecked } from '@/core/values/unchecked';
import { capture } from './capture';

const CACHE = 'file:///data/user/0/app/cache/';
const CARD = 'file:///storage/1A2B/Android/data/app/cache/';

let mockFolder: string;
jest.mock('react-native-view-shot', () => ({
  captureRef: async () => `${mockFolder}ReactNative-snapshot-image7.jpg`,
}));

const mockFiles = new Set<string>();
jest.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///data/user/0/app/cache/' } },
  File: class {
    uri: string;
    constructor(...parts: (string | { uri: string })[]) {
      this.uri = parts.map((part) => (typeof part === 'string' ? part : part.uri)).join('');
    }
    get name() {
      return this.uri.split('/').at(-1);
    }
    async move({ uri }: { uri: string }) {
      mockFiles.delete(this.uri);
      mockFiles.add((this.uri = uri));
    }
  },
}));

test.each([CACHE, CARD])('a picture taken in %s can be shared from the cache', async (folder) => {
  mockFolder = folder;
  mockFiles.add(`${folder}ReactNative-snapshot-image7.jpg`);
  const address = await capture.jpeg(unchecked({}), { width: 1, height: 1, quality: 1 });
  expect(address.startsWith(CACHE)).toBe(true);
  expect([...mockFiles]).toContain(address);
});
