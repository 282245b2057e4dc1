/*
 * Turns a function that draws single pictures, plus a finished sound, into an H.264 and AAC clip
 * by running `ffmpeg`. The sound goes through a temporary file because standard input already
 * carries the raw frames. Frames are drawn one after another, at the pace at which the encoder
 * takes them.
 */
import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import type { Sharp } from 'sharp';

interface Clip {
  path: string;
  width: number;
  height: number;
  seconds: number;
  framesASecond: number;
  /** From 0 for perfect to 51 for the worst. */
  loss: number;
  /** A WAV file. */
  sound: Buffer;
  /**
   * The picture must measure exactly `width` by `height`, as raw frames have no marks between
   * them.
   */
  pictureAt: (second: number) => Sharp | Promise<Sharp>;
  /**
   * For a long clip that may start in the middle: seconds between key frames, and the highest
   * kbit/s.
   */
  streamed?: { keyFrames: number; picture: number; sound: number };
}

/** Only the clips need `ffmpeg`. Without it, the committed ones stay. */
export function canEncode(): boolean {
  // `error` is set when the program can't be started; its exit code isn't looked at.
  const canRun = !spawnSync('ffmpeg', ['-version']).error;
  if (!canRun) console.log('The clips were left as they are: install ffmpeg to draw them again.');
  return canRun;
}

/** Writes a clip for phones and browsers. */
export async function encodeClip(clip: Clip): Promise<void> {
  const { path, width, height, seconds, framesASecond, loss, sound, pictureAt, streamed } = clip;
  const folder = mkdtempSync(join(tmpdir(), 'clip-'));
  const soundFile = join(folder, 'sound.wav');
  writeFileSync(soundFile, sound);
  mkdirSync(dirname(path), { recursive: true });
  // One thread and the `bitexact` flags keep the output repeatable. The scale filter converts to
  // bt709, and the colour tags tell players so.
  const encoder = spawn(
    'ffmpeg',
    [
      ['-y', '-loglevel', 'error', '-fflags', '+bitexact'],
      ['-f', 'rawvideo', '-pix_fmt', 'rgb24', '-s', `${width}x${height}`],
      ['-r', String(framesASecond), '-i', '-', '-i', soundFile],
      ['-vf', 'scale=out_color_matrix=bt709:out_range=tv:flags=accurate_rnd'],
      ['-pix_fmt', 'yuv420p'],
      ['-c:v', 'libx264', '-profile:v', 'high', '-level', '4.0'],
      ['-preset', streamed ? 'medium' : 'slower'],
      streamed ? ['-force_key_frames', `expr:gte(t,n_forced*${streamed.keyFrames})`] : [],
      streamed ? ['-maxrate', `${streamed.picture}k`, '-bufsize', `${streamed.picture * 2}k`] : [],
      ['-tune', 'animation', '-crf', String(loss), '-threads', '1', '-flags:v', '+bitexact'],
      ['-color_primaries', 'bt709', '-color_trc', 'bt709', '-colorspace', 'bt709'],
      ['-c:a', 'aac', '-b:a', `${streamed?.sound ?? 112}k`],
      ['-flags:a', '+bitexact', '-map_metadata', '-1'],
      ['-movflags', '+faststart', '-shortest', path],
    ].flat(),
    { stdio: ['pipe', 'inherit', 'inherit'] },
  );
  // Listens before the first frame is sent, so that an early end isn't missed.
  const ended = once(encoder, 'close');
  // A part of a frame counts as a whole one: 2.5 seconds at 25 give 63 frames.
  for (let frame = 0; frame < seconds * framesASecond; frame++) {
    const pixels = await (await pictureAt(frame / framesASecond)).removeAlpha().raw().toBuffer();
    // Waiting for `drain` keeps raw frames from piling up in memory.
    if (!encoder.stdin.write(pixels)) await once(encoder.stdin, 'drain');
  }
  encoder.stdin.end();
  const [code] = await ended;
  // Comes before the check, so the folder also goes when `ffmpeg` reports a failure.
  rmSync(folder, { recursive: true });
  if (code !== 0) throw new Error(`ffmpeg ended with ${code}`);
}
