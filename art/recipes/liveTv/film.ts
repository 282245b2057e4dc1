/*
 * Makes a two-minute film in which the acts share the time equally. For each act a short dance is
 * drawn once with the name on it, and its frames are kept in memory and repeated for as long as
 * the act is on. The songs are laid one after the other in the same equal shares, so picture and
 * sound change together.
 */
import sharp from 'sharp';

import { NAVY } from '../../brand/palette';
import { artist } from '../../portraits/acts';
import { portrait } from '../../portraits/portrait';
import { canEncode, encodeClip } from '../../tools/encodeClip';
import { render } from '../../tools/svg';
import { toWav, Track } from '../../tools/synth';
import { playSong } from '../artistClips/song';

const [WIDTH, HEIGHT] = [640, 360];
const SECONDS = 120;
const FRAMES = 15;
/** After this many seconds a dance repeats. */
const DANCE = 4;
/**
 * The path of the font file itself, because the text is drawn from a file and not from the fonts
 * of the system.
 */
const FACE = require.resolve('@expo-google-fonts/figtree/900Black/Figtree_900Black.ttf');

interface FilmedAct {
  id: string;
  /** The version of their season's pictures. */
  version: number;
  name: string;
}

async function nameSign(name: string) {
  // The text is read as Pango markup, where a bare & is an error.
  const text = `<span foreground="white">${name.replaceAll('&', '&amp;')}</span>`;
  const { data, info } = await sharp({
    text: { text, font: 'Figtree Black 19', fontfile: FACE, rgba: true },
  })
    .png()
    .toBuffer({ resolveWithObject: true });
  // 14 pixels of room on each side of the text. A text of 100 pixels gives a sign of 128, placed
  // at 498 so that it ends 14 pixels from the film's edge.
  const width = info.width + 28;
  const input = await render(
    width,
    34,
    `<rect width="${width}" height="34" rx="17" fill="${NAVY}"/>`,
  )
    .composite([{ input: data }])
    .png()
    .toBuffer();
  return { input, left: WIDTH - width - 14, top: 14 };
}

/** The stage is wider than the film, so cut its edges off. */
async function dance({ id, version, name }: FilmedAct): Promise<Buffer[]> {
  const sign = await nameSign(name);
  const frames: Buffer[] = [];
  for (let frame = 0; frame < DANCE * FRAMES; frame++) {
    // Not 0, which would mean a still picture.
    const stage = portrait(artist(id, version), 'clip', 2 * HEIGHT, DANCE + frame / FRAMES);
    // Drawn completely before the next step, and without compression because these pictures are
    // only passed on.
    const whole = sharp(await stage.png({ compressionLevel: 0 }).toBuffer());
    // Resizing comes before compositing in sharp, so the sign keeps its own size.
    frames.push(
      await whole.resize(WIDTH, HEIGHT).composite([sign]).png({ compressionLevel: 0 }).toBuffer(),
    );
  }
  return frames;
}

function music(acts: FilmedAct[], share: number): Buffer {
  const track = new Track(SECONDS);
  const rate = track.left.length / SECONDS;
  acts.forEach(({ id }, place) => {
    // An act's id must be a number in text form, since it also picks the song.
    const { left, right } = playSong(share, Number(id));
    [left, right].forEach((sound, side) =>
      track.add(place * share, share, side ? 1 : -1, (time) => {
        // The last 0.6 seconds of a share fade to 0, so that one song does not break off into the
        // next.
        const fading = Math.min(1, (share - time) / 0.6);
        // Rounding can point just past the last sample, which then counts as silence.
        return (sound[Math.round(time * rate)] ?? 0) * fading;
      }),
    );
  });
  return toWav(track, 0.48);
}

/** Draws the film of the live TV: the acts one after the other, each with its name and its song. */
export async function drawFilm(acts: FilmedAct[], path: string): Promise<void> {
  if (!canEncode()) return;
  // Needs at least one act. With four, each gets 30 seconds.
  const share = SECONDS / acts.length;
  const dances = await Promise.all(acts.map(dance));
  await encodeClip({
    path,
    width: WIDTH,
    height: HEIGHT,
    seconds: SECONDS,
    framesASecond: FRAMES,
    loss: 29,
    streamed: { keyFrames: 2, picture: 140, sound: 40 },
    sound: music(acts, share),
    pictureAt(second) {
      const frames = dances[Math.floor(second / share)];
      // With shares of 30 seconds, second 34.2 is 4.2 seconds into the second act: frame 63 of a
      // dance of 60, so frame 3. Rounding keeps a time just below a frame from showing the one
      // before.
      return sharp(frames[Math.round((second % share) * FRAMES) % frames.length]);
    },
  });
}
