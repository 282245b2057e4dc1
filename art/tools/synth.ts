/*
 * Makes music from formulas. The instruments hand `Track.add` a function of time, which is sampled
 * and added to both channels, so sounds may overlap freely. `addHall` then works on a whole track,
 * and `toWav` comes last because it scales everything to the loudest moment. Loudness values
 * therefore matter only in relation to each other.
 */
import { randomFrom } from './random';

const RATE = 44100;

const STEPS: Record<string, number> = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };

/** The pitch of a note such as "F#4", in hertz. */
export const pitch = (note: string) => {
  // For "F#4" `half` is 6, three half steps below A, which gives about 370 Hz. The octave is the
  // last character, so it has one digit.
  const half = STEPS[note[0]] + (note.includes('#') ? 1 : 0);
  return 440 * 2 ** ((half - 9) / 12 + Number(note.slice(-1)) - 4);
};

/** A stereo track to which short sounds are added. */
export class Track {
  readonly left: Float32Array;
  readonly right: Float32Array;

  constructor(seconds: number) {
    this.left = new Float32Array(Math.round(seconds * RATE));
    this.right = new Float32Array(this.left.length);
  }

  /**
   * Samples beyond the end of this track are dropped, as typed arrays ignore such writes.
   */
  mixIn({ left, right }: Track): void {
    left.forEach((value, i) => (this.left[i] += value));
    right.forEach((value, i) => (this.right[i] += value));
  }

  /** `wave` returns the sound at a time after `start`. */
  add(start: number, lasts: number, pan: number, wave: (time: number) => number): void {
    const first = Math.round(start * RATE);
    // A sound that runs past the end of the track is cut there.
    const end = Math.min(this.left.length, first + Math.round(lasts * RATE));
    // `pan` goes from -1 for left to 1 for right. The squares of both factors add up to 1, so a
    // sound keeps its power wherever it is placed.
    const [left, right] = [
      Math.cos(((pan + 1) * Math.PI) / 4),
      Math.sin(((pan + 1) * Math.PI) / 4),
    ];
    for (let i = first; i < end; i++) {
      const value = wave((i - first) / RATE);
      this.left[i] += value * left;
      this.right[i] += value * right;
    }
  }
}

const sine = (turns: number) => Math.sin(2 * Math.PI * turns);
/**
 * Brings the last 0.05 seconds down to zero, so that a sound doesn't end with a click.
 */
const fadeOut = (time: number, lasts: number) => Math.min(1, Math.max(0, (lasts - time) / 0.05));

/** The sound of a struck metal bar, bright at first. */
export function bell(track: Track, start: number, pitch: number, loud: number, pan = 0): void {
  track.add(start, 2.6, pan, (t) => {
    // Added to the phase of `body`, this creates the bright overtones. It fades much faster than
    // `body`, which leaves a mellow ring.
    const strike = sine(3.01 * pitch * t) * Math.exp(-t * 14) * 1.6;
    const body = Math.sin(2 * Math.PI * pitch * t + strike) * Math.exp(-t * 2.6);
    const shine = sine(2 * pitch * t) * Math.exp(-t * 5) * 0.3;
    return loud * (body + shine) * Math.min(1, t * 400) * fadeOut(t, 2.6);
  });
}

/** Warm strings: some soft overtones, and each voice a little out of tune. */
export function strings(track: Track, start: number, lasts: number, pitch: number, loud: number) {
  [-1, 0, 1].forEach((voice) => {
    // Seven cents lower or higher: 440 Hz becomes about 441.8 for the upper voice.
    const tuned = pitch * 2 ** ((voice * 7) / 1200);
    track.add(start, lasts + 0.8, voice * 0.7, (t) => {
      // Swells in over 0.35 seconds and dies away during the 0.8 seconds added after `lasts`.
      const swell = Math.min(1, t / 0.35) * Math.min(1, Math.max(0, (lasts + 0.8 - t) / 0.8));
      let sound = 0;
      for (let overtone = 1; overtone <= 6; overtone++) {
        sound += sine(tuned * overtone * t + voice * 0.31) / overtone ** 1.7;
      }
      return loud * 0.4 * swell * sound;
    });
  });
}

export function bass(track: Track, start: number, lasts: number, pitch: number, loud: number) {
  track.add(start, lasts, 0, (t) => {
    const sound = sine(pitch * t) + 0.35 * sine(2 * pitch * t) + 0.1 * sine(3 * pitch * t);
    return loud * sound * Math.min(1, t * 120) * Math.exp(-t * 1.1) * fadeOut(t, lasts);
  });
}

export function thump(track: Track, start: number, loud: number): void {
  track.add(start, 0.45, 0, (t) => {
    // The phase is the integral of a falling pitch, which drops from 118 Hz at the start towards
    // 48 Hz.
    const turns = 48 * t + (70 / 26) * (1 - Math.exp(-26 * t));
    return loud * sine(turns) * Math.exp(-t * 9) * Math.min(1, t * 900) * fadeOut(t, 0.45);
  });
}

export function shaker(track: Track, start: number, loud: number, pan: number): void {
  // The seed comes from the start time, so the same track gets the same noise again.
  const random = randomFrom(Math.round(start * 1000));
  let last = 0;
  track.add(start, 0.12, pan, (t) => {
    const noise = random() * 2 - 1;
    // The difference from the previous sample removes low tones. It relies on `add` calling in
    // order of time.
    const high = noise - last;
    last = noise;
    return loud * high * Math.min(1, t * 250) * Math.exp(-t * 45);
  });
}

// In samples. The numbers have no common factor, or the echo would ring like a pipe.
const ECHOES = [1423, 1493, 1559, 1619, 1753, 1867, 1997, 2129];
const BLURS = [557, 439, 337, 227];

/** Adds the echo of a hall. Leave out drums and bass, whose echoes would rattle. */
export function addHall({ left, right }: Track, wet: number): void {
  [left, right].forEach((sound, side) => {
    let hall = new Float32Array(sound.length);
    for (const length of ECHOES.map((echo) => echo + side * 22)) {
      const line = new Float32Array(length);
      let soft = 0;
      for (let i = 0; i < sound.length; i++) {
        // Read before it is overwritten, this slot holds what was stored `length` samples ago.
        const echo = line[i % length];
        soft = echo * 0.75 + soft * 0.25;
        // The factor below 1 makes the echo die away, and `soft` dulls it a little more on each
        // round.
        line[i % length] = sound[i] + soft * 0.84;
        hall[i] += echo / ECHOES.length;
      }
    }
    for (const length of BLURS.map((blur) => blur + side * 22)) {
      const line = new Float32Array(length);
      // Spreads the echoes in time without favouring a pitch, so they blur into a hall.
      hall = hall.map((value, i) => {
        const late = line[i % length];
        line[i % length] = value + late * 0.5;
        return late - line[i % length] * 0.5;
      });
    }
    // The dry sound is changed last, because the lines above still read it.
    hall.forEach((value, i) => (sound[i] += value * wet));
  });
}

/** 16-bit stereo. Its loudest moment is `peak`, and loud parts are softened instead of cut off. */
export function toWav({ left, right }: Track, peak: number): Buffer {
  const loudest = left.reduce(
    (max, value, i) => Math.max(max, Math.abs(value), Math.abs(right[i])),
    0,
  );
  // The loudest sample reaches tanh(1.1), which `write` maps to `peak`. One half as loud ends at
  // about 0.63 of `peak`, not 0.5.
  const drive = 1.1 / loudest;
  // 44 bytes of header, then four bytes for each pair of samples.
  const data = Buffer.alloc(44 + left.length * 4);
  data.write('RIFF', 0);
  data.writeUInt32LE(data.length - 8, 4);
  data.write('WAVEfmt ', 8);
  data.writeUInt32LE(16, 16);
  data.writeUInt16LE(1, 20);
  data.writeUInt16LE(2, 22);
  data.writeUInt32LE(RATE, 24);
  data.writeUInt32LE(RATE * 4, 28);
  data.writeUInt16LE(4, 32);
  data.writeUInt16LE(16, 34);
  data.write('data', 36);
  data.writeUInt32LE(left.length * 4, 40);
  // `peak` must not exceed 1, or the value leaves the 16-bit range and the write throws.
  const write = (value: number, at: number) =>
    data.writeInt16LE(Math.round((32767 * peak * Math.tanh(value * drive)) / Math.tanh(1.1)), at);
  left.forEach((value, i) => {
    write(value, 44 + i * 4);
    write(right[i], 46 + i * 4);
  });
  return data;
}
