import { randomFrom } from '../../tools/random';
import {
  addHall,
  bass,
  bell,
  pitch,
  shaker,
  strings,
  thump,
  toWav,
  Track,
} from '../../tools/synth';

/** The seconds of a beat: as fast as the artists dance. */
const BEAT = 0.5;
const CHORDS = ['A1 C4 E4 A4', 'F1 C4 F4 A4', 'C2 C4 E4 G4', 'G1 B3 D4 G4'];
/** The beats of a bar on which the tune may have a note. */
const RHYTHMS = [
  [0, 1, 1.5, 2.5, 3],
  [0, 0.5, 1.5, 2, 3],
  [0.5, 1, 2, 2.5, 3.5],
];

/** Some bars of a song. Another seed gives another tune on the same chords. */
export function playSong(seconds: number, seed: number): Track {
  const random = randomFrom(seed);
  const one = <Item>(items: Item[]) => items[Math.floor(random() * items.length)];
  const track = new Track(seconds);
  const band = new Track(seconds);
  const rhythm = one(RHYTHMS);
  for (let bar = 0; bar * 4 * BEAT < seconds; bar++) {
    const start = bar * 4 * BEAT;
    const [low, ...high] = CHORDS[bar % CHORDS.length].split(' ').map(pitch);
    high.forEach((note) => strings(track, start, 4 * BEAT, note, 0.11));
    rhythm.forEach((beat) => bell(track, start + beat * BEAT, one(high) * 2, 0.3, 0.1));
    [0, 1.5, 2.5].forEach((beat) => bass(band, start + beat * BEAT, BEAT * 1.3, low * 2, 0.34));
    [0, 1, 2, 3].forEach((beat) => {
      thump(band, start + beat * BEAT, 0.75);
      shaker(band, start + (beat + 0.5) * BEAT, 0.1, 0.3);
    });
  }
  addHall(track, 0.35);
  track.mixIn(band);
  return track;
}

export const composeSong = (seconds: number, seed: number) => toWav(playSong(seconds, seed), 0.48);
