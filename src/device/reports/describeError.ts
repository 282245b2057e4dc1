export interface ErrorDescription {
  name: string;
  message: string;
  /** Where it happened: functions, files and lines. */
  frames: string[];
}

const MOST_FRAMES = 30;

/**
 * What may be personal in a text: quoted parts (a parser quotes the record that it failed on),
 * e-mail addresses, the queries of addresses, tokens, ids and phone numbers.
 */
const PERSONAL: [RegExp, string][] = [
  [/["“][^"”]*["”]/g, '"…"'],
  [/[^\s@<>]+@[^\s@<>]+/g, '<address>'],
  [/\?[^\s:)]+/g, '?…'],
  [/\b(?=[\w.+/=-]*\d)[\w.+/=-]{24,}/g, '<token>'],
  [/\+?\d[\d -]{4,}\d/g, '<number>'],
];

const withoutPersonal = (text: string): string =>
  PERSONAL.reduce((rest, [pattern, instead]) => rest.replace(pattern, instead), text);

/** What a crash report tells of a failure: enough to find the line, nothing about the person. */
export function describeError(thrown: unknown): ErrorDescription {
  if (!(thrown instanceof Error)) return { name: typeof thrown, message: '', frames: [] };
  const lines = (thrown.stack ?? '').split('\n').map((line) => line.trim());
  // Some engines begin the stack with the message.
  const frames = lines.filter((line) => /^(at |[^\s@]*@).*:\d+:\d+\)?$/.test(line));
  return {
    name: thrown.name,
    message: withoutPersonal(thrown.message),
    frames: frames.slice(0, MOST_FRAMES).map((line) => line.replace(/\?[^\s:)]+/g, '')),
  };
}
