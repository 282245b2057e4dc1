import { allFiles, cacheDirectory } from '@/app/testing/phone/fileSystem';
import { playedPictures } from '@/app/testing/phone/pictures';
import { unchecked } from '@/core/values/unchecked';
import { capture } from './capture';

test.each([false, true])(
  'a picture can be shared from the cache, also where there is more room on a card: %s',
  async (hasCard) => {
    playedPictures.hasCard = hasCard;
    const address = await capture.jpeg(unchecked({}), { width: 1, height: 1, quality: 1 });
    expect(address.startsWith(cacheDirectory)).toBe(true);
    expect(allFiles()).toContain(address);
  },
);
