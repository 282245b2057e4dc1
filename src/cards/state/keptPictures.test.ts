import { files } from '@/device/storage/files';
import { getAlbumCover, getImageFile } from './keptPictures';

const mockKept = new Set<string>();

jest.mock('@/device/storage/reducePicture', () => ({ reducePicture: async () => {} }));
jest.mock('@/device/storage/files', () => ({
  files: {
    exists: async (path: string) => mockKept.has(path),
    address: async (path: string) => (mockKept.has(path) ? `file:///${path}` : null),
    download: jest.fn(async (_: string, path: string) => void mockKept.add(path)),
    md5: async () => 'right',
    move: async (from: string, to: string) => mockKept.delete(from) && mockKept.add(to),
    remove: jest.fn(async (path: string) => mockKept.delete(path)),
  },
}));

beforeEach(() => {
  mockKept.clear();
  jest.clearAllMocks();
});

test('views that want one picture share its download, which replaces an old file', async () => {
  mockKept.add('cards/a.jpg');
  const sources = await Promise.all([1, 2].map(() => getImageFile('http://x/a.jpg', 'right')));
  expect(sources).toEqual([{ uri: 'file:///cards/V_a.jpg' }, { uri: 'file:///cards/V_a.jpg' }]);
  expect(files.download).toHaveBeenCalledTimes(1);
  expect([...mockKept]).toEqual(['cards/V_a.jpg']);
});

test('a wrong digest leaves no file, and the address is shown', async () => {
  expect(await getImageFile('http://x/a.jpg', 'wrong')).toEqual({ uri: 'http://x/a.jpg' });
  expect(mockKept.size).toBe(0);
});

test('without storage, the address is shown', async () => {
  const uri = 'http://x/a.jpg';
  const refusal = new Error('Storage is refused.');
  const address = jest.spyOn(files, 'address').mockRejectedValue(refusal);
  expect([await getImageFile(uri), await getAlbumCover(uri)]).toEqual([{ uri }, { uri }]);
  address.mockRestore();
});

test.each(['http://x/', 'http://x/.', 'http://x/..'])('%s names no file', async (uri) => {
  expect([await getImageFile(uri), await getAlbumCover(uri)]).toEqual([{ uri }, { uri }]);
  expect(files.download).not.toHaveBeenCalled();
  expect(files.remove).not.toHaveBeenCalled();
});
