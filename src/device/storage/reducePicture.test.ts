/*
 * Fills the simulated phone and checks that a failed reduction rejects, keeps the original's
 * content and leaves no second file behind.
 */
import { allFiles, playedFiles } from '@/app/testing/phone/fileSystem';
import { files } from './files';
import { reducePicture } from './reducePicture';

test('a picture stays as it is on a phone without room for a smaller one', async () => {
  await files.write('a.jpg', 'whole');
  playedFiles.isFull = true;
  await expect(reducePicture('a.jpg', { width: 4, height: 5, quality: 1 })).rejects.toThrow();
  expect(await files.read('a.jpg')).toBe('whole');
  expect(allFiles()).toHaveLength(1);
});
