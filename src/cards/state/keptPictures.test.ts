/*
 * Checks that a picture's source is its stored file when storing works, and its plain address
 * otherwise. Each test starts with a new phone and a fake service that records requests, then
 * compares the returned sources, the files left and the requests sent.
 */
import { startFakeServices, type SentRequest } from '@/app/testing/fakeServices';
import { allFiles, playedFiles } from '@/app/testing/phone/fileSystem';
import { takeNewPhone } from '@/app/testing/phone/phone';
import { pictureAt } from '@/app/testing/phone/pictures';
import { files } from '@/device/storage/files';
import { getAlbumCover, getImageFile } from './keptPictures';

const uri = 'https://rezeduzi.example/a.jpg';
/** The MD5 digest of the picture that the service sends. */
const DIGEST = '5dd2199ad68327cc76d583b057aee7d5';

let sent: SentRequest[];
beforeEach(() => {
  takeNewPhone();
  sent = startFakeServices(() => ({ body: 'card' }));
});

test('views that want one picture share its download, which replaces an old file', async () => {
  await files.write('cards/a.jpg', 'old');
  const sources = await Promise.all([1, 2].map(() => getImageFile(uri, DIGEST)));
  const kept = await files.address('cards/V_a.jpg');
  // Both calls return the stored file because they wait for the shared download; on an iPhone they
  // would return the address at once.
  expect(sources).toEqual([{ uri: kept }, { uri: kept }]);
  expect(await pictureAt(kept)).toMatch(/^card/);
  expect(sent).toHaveLength(1);
  expect(allFiles()).toEqual([kept]);
});

test('a wrong digest leaves no file, and the address is shown', async () => {
  // The download lands in `unchecked/a.jpg`, fails the digest comparison before the move, and is
  // removed in `finally`.
  expect(await getImageFile(uri, 'wrong')).toEqual({ uri });
  expect(allFiles()).toEqual([]);
});

test('on a full phone, the address is shown', async () => {
  playedFiles.isFull = true;
  expect([await getImageFile(uri), await getAlbumCover(uri)]).toEqual([{ uri }, { uri }]);
});

test('in a browser that refuses to store anything, the address is shown', async () => {
  // `address` is the first storage call, so its rejection skips the download altogether.
  const address = jest.spyOn(files, 'address').mockRejectedValue(new Error('Refused.'));
  expect([await getImageFile(uri), await getAlbumCover(uri)]).toEqual([{ uri }, { uri }]);
  address.mockRestore();
});

// After the last slash these leave an empty name, "." or "..", which return before any storage or
// request.
test.each(['http://x/', 'http://x/.', 'http://x/..'])('%s names no file', async (folder) => {
  const source = { uri: folder };
  expect([await getImageFile(folder), await getAlbumCover(folder)]).toEqual([source, source]);
  expect(sent).toEqual([]);
});
