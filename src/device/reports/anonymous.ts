import type { ErrorEvent, Exception } from '@sentry/browser';

/**
 * What may be personal in a text, and what to write instead. Quotes and braces may hold a viewer's
 * data, because a parser quotes the record that it failed on.
 */
const PERSONAL: [RegExp, string][] = [
  [/["“][^"”]*["”]/g, '"…"'],
  [/[^\s@<>]+@[^\s@<>]+/g, '<address>'],
  [/\b(?:http|ws)s?:\/\/\S+/g, '<address>'],
  [/\?[^\s:)]+/g, '?…'],
  [/\{[^]*\}/g, '{…}'],
  [/\b(?=[\w.+/=-]*\d)[\w.+/=-]{24,}/g, '<token>'],
  [/\+?\d[\d -]{4,}\d/g, '<number>'],
];

const withoutPersonal = (text: string): string =>
  PERSONAL.reduce((rest, [pattern, instead]) => rest.replace(pattern, instead), text);

const withoutQuery = (file?: string) => file?.replace(/[?#].*/, '');

const faultIn = ({ type, value = '', mechanism, stacktrace }: Exception): Exception => ({
  type,
  value: withoutPersonal(value),
  mechanism: mechanism && { type: mechanism.type, handled: mechanism.handled },
  stacktrace: stacktrace && {
    frames: stacktrace.frames?.map(({ filename, function: name, lineno, colno, in_app }) => ({
      filename: withoutQuery(filename),
      function: name,
      lineno,
      colno,
      in_app,
    })),
  },
});

/**
 * Reduces a crash report to what helps to find the line, and nothing about the person. It lists
 * what may be sent, so that a new version of Sentry's package can't add anything.
 */
export function anonymous(report: ErrorEvent): ErrorEvent {
  const { type, event_id, timestamp, platform, level, environment, release, dist, tags } = report;
  return {
    ...{ type, event_id, timestamp, platform, level, environment, release, dist, tags },
    debug_meta: report.debug_meta,
    exception: { values: report.exception?.values?.map(faultIn) },
  };
}
