import { Platform } from 'react-native';

/*
 * What the native halves share: the modules in this folder that stand in for the native code of
 * packages. Each start of the app's code loads them anew, but a `part` keeps its state from one
 * start to the next.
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
  /** The halves that the running code has loaded, by their names. */
  halves: Record<string, object>;
  /** How many calls the phone hasn't answered yet. */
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

/** The state of a part of the phone, which outlives the app's code. `fresh` is for a new phone. */
export function part<Kind extends object>(name: string, fresh: () => Kind): Kind {
  phone.parts[name] ??= { now: fresh(), fresh };
  return phone.parts[name].now as Kind;
}

/** Takes another phone, on which nothing is stored. */
export function takeNewPhone(): void {
  for (const { now, fresh } of Object.values(phone.parts)) Object.assign(now, fresh());
}

const { ends } = phone;

/** Whether the app's code that has loaded this module has ended. */
export const hasEnded = (): boolean => phone.ends !== ends;

/** Ends the app's code wherever it is. Nothing that it has asked for is answered. */
export function endCode(): void {
  phone.ends++;
  phone.listeners = {};
  phone.halves = {};
}

/** For a native half that follows what happens to the phone. */
export function hear<News>(name: string, listener: (news: News) => void): () => void {
  const all = (phone.listeners[name] ??= new Set());
  all.add(listener);
  return () => void all.delete(listener);
}

export const say = <News>(name: string, news: News): void =>
  phone.listeners[name]?.forEach((listener) => Reflect.apply(listener, undefined, [news]));

export const { clock } = phone;

/**
 * The phone's own timers, which go on when those of the app's code stand still. They run on the test's
 * clock.
 */
export const beneath = <Name extends 'setTimeout' | 'setInterval'>(
  name: Name,
): (typeof globalThis)[Name] => Object(globalThis[name]).beneath ?? globalThis[name];

const nextTurn = () => new Promise<void>((resolve) => clock.setImmediate(resolve));

/** Waits like native code, which answers later. Code that has ended gets no answer. */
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

/** Read once: timers ask for the system even after a test, when nothing can be loaded any more. */
const system = Platform;
export const isAndroid = (): boolean => system.OS === 'android';

export function connect<Half extends object>(name: string, half: Half): Half {
  phone.halves[name] = half;
  return half;
}

/** Sends an event of the native half of one of Expo's packages. */
export function tell(half: string, event: string, news: unknown): void {
  Object(phone.halves[half]).emit?.(event, news);
}

/** Sends an event of React Native's own halves to the code that runs. */
export function tellCode(event: string, news: unknown): void {
  Object(Reflect.get(globalThis, '__rctDeviceEventEmitter')).emit?.(event, news);
}
