import { beneath, hear, isAndroid, part, turn } from './phone';
import { fillScreen, playedScreen } from './screen';

/** Stands in for the native code of `expo-video`. */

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
  /** How long every film is, in seconds. */
  length: Infinity,
  /** Whether an address leads nowhere. */
  isBad: (_address: string): boolean => false,
  /** Whether the viewer is in a phone call. An iPhone then plays only muted films. */
  hasCall: false,
  players: new Set<VideoPlayer>(),
}));

const LOOK = 250;

type Phase = 'empty' | 'loading' | 'ready' | 'over' | 'broken';

const STATUS: Record<Phase, Status> = {
  empty: 'idle',
  loading: 'loading',
  ready: 'readyToPlay',
  over: isAndroid() ? 'idle' : 'readyToPlay',
  broken: 'error',
};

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
  private source: Source | null = null;
  private phase: Phase = 'empty';
  /**
   * Whether the film plays as soon as it can. On Android this is still true at the end of a film.
   */
  private shouldPlay = false;
  private isStalled = false;
  private time = 0;
  private told = 0;
  private readonly clock = beneath('setInterval')(() => this.look(), LOOK);
  private readonly stopHearing = hear<boolean>('life', (isInFront) => !isInFront && this.leave());

  constructor(source: Source | null) {
    super();
    playedFilms.players.add(this);
    void this.load(source);
  }

  private check() {
    if (this.isReleased) throw new Error('Cannot use a shared object that was already released');
  }

  private change(phase: Phase, message?: string) {
    if (this.isReleased) return;
    this.phase = phase;
    const status = STATUS[phase];
    const isNew = status !== this.status;
    this.status = status;
    if (phase === 'over') this.emit('playToEnd');
    if (isNew) this.emit('statusChange', { status, ...(message && { error: { message } }) });
    this.follow();
  }

  /** Tells the app whether the film plays, if that has changed. */
  private follow() {
    if (this.isReleased) return;
    const isSilenced = playedFilms.hasCall && !this.muted && !isAndroid();
    const isPlaying = this.shouldPlay && this.phase === 'ready' && !this.isStalled && !isSilenced;
    if (this.playing === isPlaying) return;
    this.playing = isPlaying;
    this.emit('playingChange', { isPlaying });
  }

  private want(shouldPlay: boolean) {
    this.shouldPlay = shouldPlay;
    this.isStalled = false;
    this.follow();
  }

  /**
   * Called when the app leaves the front. Android doesn't pause a film that is still loading, so
   * such a film plays in the background once it is loaded.
   */
  private leave() {
    const playsOn = this.staysActiveInBackground || (isAndroid() && playedScreen.hasFilm);
    if (!playsOn && (this.playing || !isAndroid())) this.want(false);
  }

  private async load(source: Source | null) {
    this.source = source;
    await turn();
    if (this.isReleased) return;
    this.time = 0;
    const address = source?.uri;
    // On Android, a player without a film reports that its film is over.
    if (!address) return this.change(isAndroid() ? 'over' : 'empty');
    this.change('loading');
    await turn();
    if (this.source !== source) return;
    if (playedFilms.isBad(address)) this.change('broken', 'The film can’t be loaded.');
    else this.change('ready');
  }

  private look() {
    if (this.playing) this.time += LOOK / 1000;
    this.told += LOOK / 1000;
    if (this.timeUpdateEventInterval && this.told >= this.timeUpdateEventInterval) {
      this.told = 0;
      // An iPhone reports the time only while the film plays.
      if (isAndroid() || this.playing) this.emit('timeUpdate', { currentTime: this.time });
    }
    if (this.playing && this.time >= playedFilms.length) this.end();
  }

  private end() {
    if (this.loop) {
      this.time = 0;
      this.emit('playToEnd');
      return;
    }
    if (!isAndroid()) this.shouldPlay = false;
    this.change('over');
  }

  /**
   * Something else takes the sound, so a film that can be heard pauses. On Android it plays on if
   * it mixes its sound with that of others.
   */
  yieldSound() {
    const keepsIt = isAndroid() && this.audioMixingMode === 'mixWithOthers';
    if (!this.muted && !keepsIt) this.want(false);
  }
  /** The connection becomes too slow, so the film stops and loads. */
  starve() {
    this.change('loading');
  }
  /** The connection is good again, so the film goes on. */
  feed() {
    this.change('ready');
  }
  /**
   * As `starve`, but the player already says that it is ready, although it hasn't loaded enough to
   * go on. An iPhone's player does so.
   */
  stall() {
    this.starve();
    this.isStalled = true;
    this.change('ready');
  }

  get currentTime() {
    return this.time;
  }
  /** Android first loads the film at the new position. */
  set currentTime(seconds: number) {
    this.check();
    void turn().then(() => {
      this.time = seconds;
      if (!this.source?.uri || (this.phase !== 'ready' && this.phase !== 'over')) return;
      if (isAndroid()) this.change('loading');
      this.change('ready');
    });
  }

  play() {
    this.check();
    void turn().then(() => this.want(true));
  }
  pause() {
    this.check();
    void turn().then(() => this.want(false));
  }
  /** Resolves even for a bad address, which is reported as a status. */
  async replaceAsync(source: Source | null) {
    this.check();
    await this.load(source);
  }
  /** Ends the player. After that, even reading its properties throws an error. */
  release() {
    this.isReleased = true;
    clearInterval(this.clock);
    this.stopHearing();
    playedFilms.players.delete(this);
    const fail = () => this.check();
    for (const name of ['playing', 'status', 'muted', 'volume', 'loop'])
      Object.defineProperty(this, name, { get: fail, set: fail });
  }
}

export const lastPlayer = (): VideoPlayer => [...playedFilms.players].at(-1)!;

/** A phone call begins. */
export function ring(): void {
  playedFilms.hasCall = true;
  for (const player of playedFilms.players) player.yieldSound();
}

interface View {
  props: { onFullscreenEnter?(): void; onFullscreenExit?(): void };
}

/** The viewer presses the system's button that lets a film fill the screen, or ends that. */
export function pressFullScreen({ props }: View): void {
  const { hasFilm, tellsFilmLate } = playedScreen;
  if (!hasFilm && !tellsFilmLate) props.onFullscreenEnter?.();
  fillScreen(!hasFilm);
  if (!hasFilm && tellsFilmLate) props.onFullscreenEnter?.();
  // An Android app first comes back to the front (`fillScreen`). Only then does it hear that the
  // film no longer fills the screen.
  if (hasFilm) props.onFullscreenExit?.();
}

export const ExpoVideo = { VideoPlayer };
