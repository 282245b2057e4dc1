import type { TextStyle } from 'react-native';

import type { Host, Point, Style } from './hosts';

export interface Area extends Point {
  width: number;
  height: number;
}

interface Sides {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/**
 * Where a view stands: `x` and `y` on the screen as it is scrolled now, `left` and `top` in its
 * parent.
 */
export interface Place extends Area {
  host: Host;
  style: Style;
  left: number;
  top: number;
  border: Sides;
  /** Only for a text. `room` is the area inside its border and padding. */
  text?: SetText & { room: Area };
  children: Place[];
}

export interface Look extends TextStyle {
  fontSize: number;
}

/** Words in the same style, or a view (`box`) that stands within a text like a letter. */
export interface Run {
  words: string;
  look: Look;
  box?: Place;
}

export interface Piece extends Run {
  width: number;
}

export interface Line {
  pieces: Piece[];
  width: number;
  /** From the text's upper edge. */
  baseline: number;
}

export interface SetText {
  lines: Line[];
  width: number;
  height: number;
  /** A word was wider than the room, and goes on in the next line. */
  isBroken: boolean;
}
