const kept: Record<string, unknown> = Object(Reflect.get(globalThis, 'playedPhone'));
Reflect.set(globalThis, 'playedPhone', kept);

/** A part of the phone. There is one, also after the app's code was loaded anew. */
export function lasting<Part>(name: string, make: () => Part): Part {
  kept[name] ??= make();
  return kept[name] as Part;
}

/** What native code needs to give an answer: the app's code goes on meanwhile. */
const { setImmediate: soon } = globalThis;
export const turn = () => new Promise<void>((resolve) => soon(resolve));
