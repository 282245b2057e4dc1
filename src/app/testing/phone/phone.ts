import { Platform } from 'react-native';

/*
 * What the other modules in this folder share. Most of them are "native halves": they stand in for
 * the native code of a package. Each start of the app's code loads them anew, but a `part` keeps
 * its state from one start to the next.
 */

type Listener = (news: never) => void;

interface Part {
  now: object;
  fresh: () => object;
}

interface Phone {
  parts: Record<string, Part>;
  /** Counts how often the app's code has ended. */
  ends: number;
  /** Who listens to what happens to the phone, by the event's name. */
  listeners: Record<string, Set<Listener>>;
  /** The stand-ins for native code that the running code has loaded, by their names. */
  halves: Record<string, object>;
  /** How many of the app's calls to native code have no answer yet. */
  asked: number;
  /** The real timers, which go on when a test has stopped the clock. */
  clock: Pick<typeof globalThis, 'setTimeout' | 'setInterval' | 'setImmediate' | 'clearTimeout'>;
}

function newPhone(): Phone {
  const { setTimeout, setInterval, setImmediate, clearTimeout } = globalThis;
  const clock = { setTimeout, setInterval, setImmediate, clearTimeout };
  return { parts: {}, ends: 0, listeners: {}, halves: {}, asked: 0, clock };
}

const phone: Phone = Object(Reflect.get(globalThis, 'playedPhone') ?? newPhone());
Reflect.set(globalThis, 'playedPhone', phone);

/**
 * The state of a part of the simulated phone. It stays when the app's code restarts. A new phone
 * gets `fresh()`.
 */
export function part<Kind extends object>(name: string, fresh: () => Kind): Kind {
  phone.parts[name] ??= { now: fresh(), fresh };
  return phone.parts[name].now as Kind;
}

/** Takes another phone, on which nothing is stored. */
export function takeNewPhone(): void {
  for (const { now, fresh } of Object.values(phone.parts)) Object.assign(now, fresh());
}

const { ends } = phone;

/**
 * Whether the app's code has ended since it loaded this module. The next start loads the module
 * anew.
 */
export const hasEnded = (): boolean => phone.ends !== ends;

/** Ends the app's code, even in the middle of something. Its open calls get no answer. */
export function endCode(): void {
  phone.ends++;
  phone.listeners = {};
  phone.halves = {};
}

/**
 * Lets a stand-in for native code hear of something that happens to the phone, such as a turn of
 * the screen.
 */
export function hear<News>(name: string, listener: (news: News) => void): () => void {
  const all = (phone.listeners[name] ??= new Set());
  all.add(listener);
  return () => void all.delete(listener);
}

export const say = <News>(name: string, news: News): void =>
  phone.listeners[name]?.forEach((listener) => Reflect.apply(listener, undefined, [news]));

export const { clock } = phone;

/**
 * Timers for the stand-ins. Like those of the app's code, they run on the test's clock. But they go
 * on while the simulated system has stopped the app's timers.
 */
export const beneath = <Name extends 'setTimeout' | 'setInterval'>(
  name: Name,
): (typeof globalThis)[Name] => Object(globalThis[name]).beneath ?? globalThis[name];

const nextTurn = () => new Promise<void>((resolve) => clock.setImmediate(resolve));

/**
 * Stand-ins wait for this before they answer, because native code never answers at once. If the
 * app's code has ended meanwhile, this never resolves, and the answer doesn't come.
 */
export async function turn(): Promise<void> {
  phone.asked++;
  await nextTurn();
  phone.asked--;
  if (hasEnded()) await new Promise(() => {});
}

/** Waits until the phone has answered everything that the app has asked. */
export async function phoneRests(): Promise<void> {
  do await nextTurn();
  while (phone.asked);
}

/**
 * Read `Platform` now, because React Native loads it only when it is first read. Timers call
 * `isAndroid` even after a test, when nothing can be loaded any more.
 */
const system = Platform;
export const isAndroid = (): boolean => system.OS === 'android';

export function connect<Half extends object>(name: string, half: Half): Half {
  phone.halves[name] = half;
  return half;
}

/** Sends the app an event, as the native code of one of Expo's packages does. */
export function tell(half: string, event: string, news: unknown): void {
  Object(phone.halves[half]).emit?.(event, news);
}

/**
 * Sends the app an event, as the native code of React Native and of packages such as Firebase's
 * does. For Expo's packages, use `tell`.
 */
export function tellCode(event: string, news: unknown): void {
  Object(Reflect.get(globalThis, '__rctDeviceEventEmitter')).emit?.(event, news);
}
