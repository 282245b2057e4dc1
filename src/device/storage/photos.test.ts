/*
 * Runs `photos.save` on a simulated phone with a faked `fetch`, and checks both its answer and
 * what reached the photo library.
 */
import { documentDirectory } from '@/app/testing/phone/fileSystem';
import { takeNewPhone } from '@/app/testing/phone/phone';
import { playedPhotos } from '@/app/testing/phone/photos';
import { photos } from './photos';

// The columns after the name are the download's status, the permission and the expected result. A
// 404 must give false, not a rejection.
test.each([
  ['is added', 200, true, true],
  ['is not added without permission', 200, false, false],
  ['that is missing is not added', 404, true, false],
])('a picture %s', async (_what, status, isAllowed, isSaved) => {
  takeNewPhone();
  playedPhotos.isAllowed = isAllowed;
  global.fetch = async () => new Response('picture', { status });
  expect(await photos.save('https://palvo.example/lo.png', 'lo.png')).toBe(isSaved);
  const address = `${documentDirectory}profilepicture/lo.png`;
  expect(playedPhotos.added).toEqual(isSaved ? [address] : []);
});
