import { beneath, hear, isAndroid, part, turn } from './phone';
import { fillScreen, playedScreen } from './screen';

/** The native half of `expo-video`. */

interface Source {
  uri?: string;
}

type Status = 'idle' | 'loading' | 'readyToPlay' | 'error';

type Events = {
  statusChange(news: { status: Status; error?: { message: string } }): void;
  playingChange(news: { isPlaying: boolean }): void;
  timeUpdate(news: { currentTime: number }): void;
  playToEnd(): void;
};

export const playedFilms = part('video', () => ({
  /** Seconds of each film. */
  length: Infinity,
  /** Whether an address leads nowhere. */
  isBad: (_address: string): boolean => false,
  /** While a call has the sound, a player plays only without. */
  hasCall: false,
  players: new Set<VideoPlayer>(),
}));

const LOOK = 250;

export class VideoPlayer extends globalThis.expo.SharedObject<Events> {
  playing = false;
  status: Status = 'idle';
  muted = false;
  volume = 1;
  loop = false;
  staysActiveInBackground = false;
  audioMixingMode = isAndroid() ? 'auto' : 'doNotMix';
  timeUpdateEventInterval = 0;
  private isReleased = false;
  /** What was asked for, and begins once there is a film. */
  private shouldPlay = false;
  private time = 0;
  private told = 0;
  private readonly clock = beneath('setInterval')(() => this.look(), LOOK);

  constructor(source: Source | null) {
    super();
    playedFilms.players.add(this);
    hear<boolean>('life', (isInFront) => {
      const playsOn = this.staysActiveInBackground || (isAndroid() && playedScreen.hasFilm);
      if (!isInFront && !playsOn) this.halt();
    });
    void this.load(source);
  }

  private check() {
    if (this.isReleased) throw new Error('Cannot use a shared object that was already released');
  }

  private change(status: Status, message?: string) {
    if (this.isReleased || this.status === status) return;
    this.status = status;
    this.emit('statusChange', { status, ...(message && { error: { message } }) });
  }

  private turnTo(isPlaying: boolean) {
    if (this.isReleased || this.playing === isPlaying) return;
    this.playing = isPlaying;
    this.emit('playingChange', { isPlaying });
  }

  private begin() {
    if (this.isReleased) return;
    const isSilenced = playedFilms.hasCall && !this.muted;
    this.turnTo(this.shouldPlay && this.status === 'readyToPlay' && !isSilenced);
  }

  private halt() {
    this.shouldPlay = false;
    this.turnTo(false);
  }

  private async load(source: Source | null) {
    await turn();
    this.turnTo(false);
    this.time = 0;
    const address = source?.uri;
    if (!address) {
      this.change('idle');
      // Android takes the end of nothing for an end.
      if (isAndroid()) this.emit('playToEnd');
      return;
    }
    this.change('loading');
    await turn();
    if (playedFilms.isBad(address)) return this.change('error', 'The film can’t be loaded.');
    this.change('readyToPlay');
    this.begin();
  }

  private look() {
    if (this.playing) this.time += LOOK / 1000;
    this.told += LOOK / 1000;
    if (this.timeUpdateEventInterval && this.told >= this.timeUpdateEventInterval) {
      this.told = 0;
      // An iPhone tells only where it has moved.
      if (isAndroid() || this.playing) this.emit('timeUpdate', { currentTime: this.time });
    }
    if (this.playing && this.time >= playedFilms.length) this.end();
  }

  private end() {
    this.emit('playToEnd');
    if (this.loop) {
      this.time = 0;
      return;
    }
    this.halt();
    if (isAndroid()) this.change('idle');
  }

  /** Something else has the sound. */
  yieldSound() {
    if (!this.muted) this.turnTo(false);
  }
  /** Its connection is too slow. */
  starve() {
    this.change('loading');
    this.turnTo(false);
  }
  /** An iPhone's player says that it is ready before it has enough to go on. */
  stall() {
    this.starve();
    this.change('readyToPlay');
  }

  get currentTime() {
    return this.time;
  }
  set currentTime(seconds: number) {
    this.check();
    void turn().then(() => (this.time = seconds));
  }

  play() {
    this.check();
    void turn().then(() => {
      this.shouldPlay = true;
      this.begin();
    });
  }
  pause() {
    this.check();
    void turn().then(() => this.halt());
  }
  /** It never rejects: a bad address is a status. */
  async replaceAsync(source: Source | null) {
    this.check();
    await this.load(source);
  }
  replace(source: Source | null) {
    this.check();
    void this.load(source);
  }
  /** Whoever still reads or changes it then fails too. */
  release() {
    this.isReleased = true;
    clearInterval(this.clock);
    playedFilms.players.delete(this);
    const fail = () => this.check();
    for (const name of ['playing', 'status', 'muted', 'volume', 'loop'])
      Object.defineProperty(this, name, { get: fail, set: fail });
  }
}

export const lastPlayer = (): VideoPlayer => [...playedFilms.players].at(-1)!;

/** A call begins. Each player that can be heard pauses. */
export function ring(): void {
  playedFilms.hasCall = true;
  for (const player of playedFilms.players) player.yieldSound();
}

interface View {
  props: { onFullscreenEnter?(): void; onFullscreenExit?(): void };
}

/** The viewer lets a film fill the screen, by the system's controls, or ends that. */
export function pressFullScreen({ props }: View): void {
  const { hasFilm } = playedScreen;
  if (hasFilm) props.onFullscreenExit?.();
  else props.onFullscreenEnter?.();
  fillScreen(!hasFilm);
}

export const ExpoVideo = { VideoPlayer };
