import { join } from 'node:path';

import { artist } from '../../../server/pictures/acts';
import { portrait } from '../../../server/pictures/portrait';
import { seasons } from '../../../server/seed';
import { canEncode, encodeClip } from '../encodeClip';
import { composeSong } from './song';

const CLIPS = join(__dirname, '../../../server/clips');
const [WIDTH, HEIGHT] = [800, 400];
const SECONDS = 8;

/** Draws a piece of the song of each artist who has a video. */
export async function drawArtistClips(): Promise<void> {
  if (!canEncode()) return;
  for (const { videos, pictures } of seasons) {
    for (const id of Object.keys(videos ?? {})) {
      const act = artist(id, pictures);
      await encodeClip({
        path: join(CLIPS, `clip${id}.mp4`),
        width: WIDTH,
        height: HEIGHT,
        seconds: SECONDS,
        framesASecond: 25,
        loss: 28,
        sound: composeSong(SECONDS, Number(id)),
        pictureAt: (second) => portrait(act, 'clip', WIDTH, second),
      });
    }
  }
}
