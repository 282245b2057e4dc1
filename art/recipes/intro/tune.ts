/*
 * Composes the sound of the opening clip on the same beat as its pictures. Bells and strings go to
 * one track and bass, thumps and shaker to another, because only the first gets the hall. The two
 * are then mixed, faded out together and turned into a WAV. Up to the eighth beat everything is
 * sparse and grows; after that the melody and the fuller rhythm set in.
 */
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
import { BEAT, OPEN_BEATS, SECONDS } from './score';

// A rising fifth on each chord: the contest's theme.
const OPENING = ['D4', 'A4', 'B3', 'F#4', 'G4', 'D5', 'A4', 'E5'];

/**
 * The first note of a chord goes to the bass and the others to the strings, so the order within
 * the text matters.
 */
const CHORDS: [beat: number, beats: number, notes: string][] = [
  [0, 2, 'D2 A3 F#4'],
  [2, 2, 'B1 B3 F#4'],
  [4, 2, 'G1 B3 D4 G4'],
  [6, 2, 'A1 A3 D4 E4'],
  [8, 2, 'D2 A3 D4 F#4 A4'],
  [10, 2, 'G1 B3 D4 G4 B4'],
  [12, 2, 'B1 B3 D4 F#4 B4'],
  [14, 2, 'A1 A3 C#4 E4 A4'],
  [16, 3, 'D2 A3 D4 F#4 A4'],
];

const MELODY: [beat: number, note: string][] = [
  [8, 'A5'],
  [9, 'F#5'],
  [9.5, 'G5'],
  [10, 'B5'],
  [11, 'A5'],
  [11.5, 'G5'],
  [12, 'F#5'],
  [13, 'D5'],
  [13.5, 'E5'],
  [14, 'E5'],
  [15, 'F#5'],
  [15.5, 'E5'],
  [16, 'D5'],
  [16.5, 'A5'],
  [17, 'D6'],
];

export function composeTune(): Buffer {
  const track = new Track(SECONDS);
  const band = new Track(SECONDS);

  OPENING.forEach((note, beat) => {
    bell(track, beat * BEAT, pitch(note), 0.3 + beat * 0.02, beat % 2 ? 0.35 : -0.35);
    // Half a beat later, an octave higher and on the other side, as a quiet echo.
    bell(track, (beat + 0.5) * BEAT, pitch(note) * 2, 0.09 + beat * 0.01, beat % 2 ? -0.5 : 0.5);
  });
  MELODY.forEach(([beat, note]) => {
    bell(track, beat * BEAT, pitch(note), 0.34, 0.12);
    bell(track, beat * BEAT, pitch(note) / 2, 0.16, -0.2);
  });

  CHORDS.forEach(([beat, beats, notes]) => {
    const [low, ...high] = notes.split(' ').map(pitch);
    const loud = beat < OPEN_BEATS ? 0.05 + beat * 0.006 : 0.13;
    high.forEach((note) => strings(track, beat * BEAT, beats * BEAT, note, loud));
    // After the opening the bass strikes twice in each chord, the second time one and a half beats
    // in.
    if (beat < OPEN_BEATS) bass(band, beat * BEAT, beats * BEAT, low, 0.2);
    else [0, 1.5].forEach((late) => bass(band, (beat + late) * BEAT, BEAT * 1.4, low, 0.36));
  });

  // Beats 0, 2, 4, 6 and then each one from 8 to 16. The second, weaker thump 0.18 seconds later
  // makes it a heartbeat.
  for (let beat = 0; beat <= 16; beat += beat < OPEN_BEATS ? 2 : 1) {
    const loud = beat < OPEN_BEATS ? 0.45 : 0.7;
    thump(band, beat * BEAT, loud);
    thump(band, (beat + 0.3) * BEAT, loud * 0.55);
  }
  // Counts half beats, from 8.5 to 15.5 beats. Odd numbers fall between the beats and are louder.
  for (let half = OPEN_BEATS * 2 + 1; half < 32; half += 1) {
    shaker(band, half * 0.5 * BEAT, half % 2 ? 0.09 : 0.04, half % 4 ? 0.4 : -0.4);
  }

  // Must come before the mixing, or the bass and thumps would echo too.
  addHall(track, 0.45);
  track.mixIn(band);
  const tail = SECONDS - 1.1;
  for (const side of [track.left, track.right]) {
    const first = Math.round((tail / SECONDS) * side.length);
    // Falls evenly from 1 at 10.9 seconds to almost 0 on the last sample, so that the end does not
    // click.
    for (let i = first; i < side.length; i++) side[i] *= (side.length - i) / (side.length - first);
  }
  return toWav(track, 0.48);
}
