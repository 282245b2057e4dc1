import type { TextStyle } from 'react-native';

import { fontOf } from './fonts';
import { styleOf, type Host } from './hosts';
import type { Line, Look, Piece, Place, Run, SetText } from './place';

/** The styles that a text within a text inherits. */
const INHERITED = [
  ...(['color', 'fontFamily', 'fontSize', 'letterSpacing', 'lineHeight', 'textAlign'] as const),
  ...(['textDecorationLine', 'textTransform'] as const),
  ...(['textShadowColor', 'textShadowOffset', 'textShadowRadius'] as const),
];

const PLAIN: Look = { fontSize: 14, color: 'black' };

function lookOf(host: Host, outer = PLAIN): Look {
  const own = styleOf(host);
  const given = INHERITED.filter((name) => own[name] !== undefined && own[name] !== null);
  return Object.assign({ ...outer }, ...given.map((name) => ({ [name]: own[name] })));
}

const CASES: Record<string, (words: string) => string> = {
  uppercase: (words) => words.toUpperCase(),
  lowercase: (words) => words.toLowerCase(),
  capitalize: (words) => words.replace(/(?<!\S)\p{L}/gu, (letter) => letter.toUpperCase()),
};

/** The words of a Text and of the Texts within it. */
export function runsOf(host: Host, boxOf: (view: Host) => Place, outer?: Look): Run[] {
  const look = lookOf(host, outer);
  const inCase = CASES[look.textTransform ?? ''] ?? String;
  return host.children.flatMap((child): Run[] => {
    if (child.tag === 'TEXT') return [{ words: inCase(child.text), look }];
    return child.type === 'Text'
      ? runsOf(child, boxOf, look)
      : [{ words: '\uFFFC', look, box: boxOf(child) }];
  });
}

/** What a field shows: its value, or else its placeholder. */
export function runOfInput(host: Host): Run {
  const { value, defaultValue, placeholder, placeholderTextColor, secureTextEntry } = host.props;
  const look = lookOf(host);
  const typed = String(value ?? defaultValue ?? '');
  if (typed) return { words: secureTextEntry ? '•'.repeat(typed.length) : typed, look };
  const color = typeof placeholderTextColor === 'string' ? placeholderTextColor : 'grey';
  return { words: String(placeholder ?? '') || ' ', look: { ...look, color } };
}

function widthOf({ words, look, box }: Run): number {
  if (box) return box.width;
  return (
    fontOf(look.fontFamily).width(words) * look.fontSize + (look.letterSpacing ?? 0) * words.length
  );
}

const BREAK = '\n';
const isSpace = ({ words }: { words: string }) => /^[^\S\u00a0]+$/.test(words);
/** Line breaks, spaces, and words. "hip-hop" is two words, "hip-" and "hop", but "10-15" is one. */
const PARTS = /\n|[^\S\n\u00a0]+|(?:[^\s-]|\u00a0|-(?!\p{L}))+-?|-/gu;

/**
 * The words of a text, each with the space after it. A word in several styles has several pieces.
 */
function wordsOf(runs: Run[]): Piece[][] {
  const all: Piece[][] = [[]];
  for (const run of runs) {
    for (const words of run.words.match(PARTS) ?? []) {
      const part = { ...run, words };
      all.at(-1)!.push({ ...part, width: words === BREAK ? 0 : widthOf(part) });
      if (isSpace(part) || words.endsWith('-')) all.push([]);
    }
  }
  return all;
}

const sum = (pieces: { width: number }[]) => pieces.reduce((total, { width }) => total + width, 0);

/** Cuts a piece in two: as much as fits into the room, at least one letter, and the rest. */
function cut(piece: Piece, room: number): Piece[] {
  const part = (from: number, to?: number) => {
    const words = piece.words.slice(from, to);
    return { ...piece, words, width: widthOf({ ...piece, words }) };
  };
  let letters = 1;
  while (letters < piece.words.length && part(0, letters + 1).width <= room) letters++;
  return [part(0, letters), part(letters)];
}

function breakLines(runs: Run[], room: number) {
  const lines: Piece[][] = [[]];
  let isBroken = false;
  const free = () => room - sum(lines.at(-1)!);
  for (const word of wordsOf(runs)) {
    const width = sum(word.filter((piece) => !isSpace(piece)));
    if (width > free() && lines.at(-1)!.length) lines.push([]);
    for (let piece of word) {
      while (width > room && piece.width > free() && piece.words.length > 1 && !isSpace(piece)) {
        const [head, tail] = cut(piece, free());
        lines.at(-1)!.push(head);
        lines.push([]);
        piece = tail;
        isBroken = true;
      }
      if (piece.words === BREAK) lines.push([]);
      else lines.at(-1)!.push(piece);
    }
  }
  return { lines, isBroken };
}

/** For a text with too many lines: cuts the last line that shows, and ends it with "…". */
function shorten(pieces: Piece[], room: number): Piece[] {
  const dots = { ...pieces[0], words: '…', box: undefined };
  const width = widthOf(dots);
  const kept = [...pieces];
  while (kept.length > 1 && sum(kept.slice(0, -1)) + width > room) kept.pop();
  const last = kept.pop()!;
  const left = room - width - sum(kept);
  const [head] = last.width > left ? cut(last, left) : [last];
  // If not even the first letter fits, leave the piece out.
  return [...kept, ...(head.width > left ? [] : [head]), { ...dots, width }];
}

/** How much space stays empty to the left of a line, if the text may be `room` wide. */
export function indentOf({ width }: Line, room: number, align: TextStyle['textAlign']): number {
  if (align === 'center') return (room - width) / 2;
  return align === 'right' ? room - width : 0;
}

interface Setting {
  os: 'android' | 'ios';
  /** Pixels per point. */
  scale: number;
}

/** How far a piece reaches above and below the baseline. */
function reachOf({ look, box }: Run, { os, scale }: Setting, isFirst: boolean, isLast: boolean) {
  if (box) return { up: box.height, down: 0 };
  const { ascent, descent, gap, top, bottom } = fontOf(look.fontFamily);
  const size = look.fontSize;
  const whole = (ems: number) => Math.round(ems * size * scale) / scale;
  const natural =
    os === 'ios'
      ? { up: ascent * size, down: (descent + gap) * size }
      : { up: whole(ascent), down: whole(descent) };
  if (look.lineHeight) {
    const half = (look.lineHeight - natural.up - natural.down) / 2;
    return { up: natural.up + half, down: natural.down + half };
  }
  if (os === 'ios') return natural;
  // Android makes the first line high enough for the font's tallest sign, and the last line deep
  // enough for the sign that reaches lowest.
  return {
    up: isFirst ? Math.ceil(top * size * scale) / scale : natural.up,
    down: isLast ? Math.ceil(bottom * size * scale) / scale : natural.down,
  };
}

/**
 * Breaks a text into lines as a phone does. If there are more lines than `most`, the last one that
 * shows ends with dots.
 */
export function setText(runs: Run[], setting: Setting, room = Infinity, most = Infinity): SetText {
  // Yoga rounds boxes to whole pixels, so a text that was just measured may need one pixel more.
  const { lines, isBroken } = breakLines(runs, room + 1 / setting.scale);
  const shown = lines.slice(0, most);
  if (lines.length > most)
    shown.push(shorten([...shown.pop()!, ...lines.slice(most).flat()], room));
  let height = 0;
  const placed = shown.map((pieces, index) => {
    while (pieces.length && isSpace(pieces.at(-1)!)) pieces.pop();
    const reaches = (pieces.length ? pieces : runs.slice(-1)).map((piece) =>
      reachOf(piece, setting, index === 0, index === shown.length - 1),
    );
    const baseline = height + Math.max(...reaches.map(({ up }) => up));
    height = baseline + Math.max(...reaches.map(({ down }) => down));
    return { pieces, width: sum(pieces), baseline };
  });
  return { lines: placed, width: Math.max(...placed.map(({ width }) => width)), height, isBroken };
}
