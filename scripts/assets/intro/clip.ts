/*
 * Saves a still of frame 0, then feeds raw frames one by one into an `ffmpeg` process, which joins
 * them with a composed tune into an MP4. The still comes first, so it is drawn again even where
 * `ffmpeg` is missing. The pictures take the encoder's standard input, so the tune reaches it as a
 * file in a temporary folder.
 */
import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { ASSETS, saveAsset } from '../files';
import { render } from '../svg';
import { HEIGHT, sceneAt, WIDTH } from './scene';
import { SECONDS } from './score';
import { composeTune } from './tune';

const FRAMES_A_SECOND = 30;

/**
 * Frame 45 shows the scene at 45 / 30 = 1.5 seconds.
 */
const picture = (frame: number) => render(WIDTH, HEIGHT, sceneAt(frame / FRAMES_A_SECOND));

/** Draws the start-up clip. Only this needs `ffmpeg`; without one the committed clip stays. */
export async function drawIntro(): Promise<void> {
  saveAsset('intro/poster.jpg', await picture(0).jpeg({ quality: 90, mozjpeg: true }).toBuffer());
  // `spawnSync` doesn't throw when a program can't be started, but reports it in `error`.
  if (spawnSync('ffmpeg', ['-version']).error) {
    console.log('The clip was left as it is: install ffmpeg to draw it again.');
    return;
  }

  const folder = mkdtempSync(join(tmpdir(), 'intro-'));
  const tune = join(folder, 'tune.wav');
  writeFileSync(tune, composeTune());
  mkdirSync(join(ASSETS, 'intro'), { recursive: true });
  const encoder = spawn(
    'ffmpeg',
    [
      ['-y', '-loglevel', 'error', '-fflags', '+bitexact'],
      ['-f', 'rawvideo', '-pix_fmt', 'rgb24', '-s', `${WIDTH}x${HEIGHT}`],
      ['-r', String(FRAMES_A_SECOND), '-i', '-', '-i', tune],
      [
        '-vf',
        'scale=out_color_matrix=bt709:out_range=tv:flags=accurate_rnd',
        '-pix_fmt',
        'yuv420p',
      ],
      ['-c:v', 'libx264', '-profile:v', 'high', '-level', '4.0', '-preset', 'slower'],
      ['-tune', 'animation', '-crf', '23', '-threads', '1', '-flags:v', '+bitexact'],
      ['-color_primaries', 'bt709', '-color_trc', 'bt709', '-colorspace', 'bt709'],
      ['-c:a', 'aac', '-b:a', '112k', '-flags:a', '+bitexact', '-map_metadata', '-1'],
      ['-movflags', '+faststart', '-shortest', join(ASSETS, 'intro/intro.mp4')],
    ].flat(),
    { stdio: ['pipe', 'inherit', 'inherit'] },
  );
  // Listens before the first frame is written: `close` may come early, and a later listener would
  // wait for ever.
  const ended = once(encoder, 'close');
  for (let frame = 0; frame < SECONDS * FRAMES_A_SECOND; frame++) {
    // `rgb24` has three bytes for a pixel. A fourth, for alpha, would shift the rest of the
    // picture.
    const pixels = await picture(frame).removeAlpha().raw().toBuffer();
    // `write` returns false when its buffer is full. Waiting for `drain` keeps the frames from
    // piling up in memory.
    if (!encoder.stdin.write(pixels)) await once(encoder.stdin, 'drain');
  }
  // The end of the input tells the encoder that no more frames follow.
  encoder.stdin.end();
  const [code] = await ended;
  // Comes before the look at the code, so the folder also goes when the encoder reports a failure.
  rmSync(folder, { recursive: true });
  if (code !== 0) throw new Error(`ffmpeg ended with ${code}`);
}
