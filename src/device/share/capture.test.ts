/*
 * Captures a picture, shares it, and checks that the share sheet gets the very address that
 * `capture.jpeg` returned, with a file there.
 */
import { allFiles } from '@/app/testing/phone/fileSystem';
import { phoneRests } from '@/app/testing/phone/phone';
import { playedPictures } from '@/app/testing/phone/pictures';
import { closeSheet, playedSharing } from '@/app/testing/phone/sharing';
import { unchecked } from '@/core/values/unchecked';
import { capture } from './capture';
import { share } from './share';

test.each([false, true])(
  'a picture can be shared, also where there is more room on a card: %s',
  async (hasCard) => {
    // With a card, the picture may first be saved outside the cache, and must then be moved before
    // it is shared.
    playedPictures.hasCard = hasCard;
    const url = await capture.jpeg(unchecked({}), { width: 1, height: 1, quality: 1 });
    expect(allFiles()).toContain(url);
    const closed = share.open({ url });
    await phoneRests();
    expect(playedSharing.sheet).toMatchObject({ url });
    closeSheet(true);
    await closed;
  },
);
