/*
 * Writes one clip after another, each with a portrait drawn anew for every frame and a song seeded
 * by the artist's id.
 */
import { join } from 'node:path';

import { artist } from '../../portraits/acts';
import { portrait } from '../../portraits/portrait';
import { canEncode, encodeClip } from '../../tools/encodeClip';
import { composeSong } from './song';

/**
 * The clip framing is twice as wide as high, so change both together.
 */
const [WIDTH, HEIGHT] = [800, 400];
const SECONDS = 8;

/** Draws a clip of each artist's song. `version` is that of their season's pictures. */
export async function drawArtistClips(
  artists: { id: string; version: number }[],
  folder: string,
): Promise<void> {
  // Without an encoder no file is written and no error is thrown.
  if (!canEncode()) return;
  for (const { id, version } of artists) {
    const act = artist(id, version);
    await encodeClip({
      path: join(folder, `clip${id}.mp4`),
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
