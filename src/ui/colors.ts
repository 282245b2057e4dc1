import { themeNumbered } from './user/themeNumbered';

export const baseColors = {
  white: '#F4F6F8',
  lightgray: '#E6E7E9',
  gray: '#AEB4C1',
  /** The lightest grey that is readable on white. */
  midgray: '#6E7485',
  darkgray: '#4A4A4A',
  black: '#0E1340',
  error: '#EB5E32',
  teal: '#09E0BA',
  green: '#82BE00',
  orange: '#FFA000',
  purple: '#AC47E8',
  red: '#F14B17',
  pink: '#EE2BAD',
  blue: '#2096F2',
  lightblue: '#63BBFF',
  lightgreen: '#A5E41D',
  lightred: '#F8735C',
  lightpink: '#FF6ECE',
  lightorange: '#FFC33C',
};

/** The background of a screen's content. */
export const PAGE_COLOR = '#f5f7f9';

export const quizColors = { green: '#00B4B6', blue: '#00396D', darkblue: '#071745' };

/** The colours of a viewer group. */
export interface JuryColors {
  main: string;
  light: string;
  text: string;
  /** Four shades for the triangles of the heart, darkest first. */
  heart?: [string, string, string, string];
  /** The colour's Swedish name, such as "Grön". `key` is the key of its translation. */
  name?: string;
  key?: string;
  age?: string;
}

/** The colours of each viewer group, by its number. 0 is for viewers without a group. */
export const themes: Record<number, JuryColors> = {
  0: { main: '#d1d1d1', light: '#eeeeee', text: '#ffffff' },
  1: {
    main: '#82BE00',
    light: '#A5E41D',
    text: '#ffffff',
    heart: ['#2DD635', '#50f044', '#73f465', '#a4ff73'],
    name: 'Grön',
    key: 'green',
    age: '3-9 år',
  },
  2: {
    main: '#09E0BA',
    light: '#86F7C6',
    text: '#ffffff',
    heart: ['#0ecc9d', '#09dfa5', '#1fedbf', '#64efc0'],
    name: 'Turkos',
    key: 'teal',
    age: '10-15 år',
  },
  3: {
    main: '#2096F2',
    light: '#63BBFF',
    text: '#ffffff',
    heart: ['#1197dc', '#0aaae1', '#1eb7ec', '#54caf3'],
    name: 'Blå',
    key: 'blue',
    age: '16-29 år',
  },
  4: {
    main: '#AC47E8',
    light: '#BF78FF',
    text: '#ffffff',
    heart: ['#8a29c4', '#9827dc', '#a942e7', '#ba5cf2'],
    name: 'Lila',
    key: 'purple',
    age: '30-44 år',
  },
  5: {
    main: '#EE2BAD',
    light: '#FF6ECE',
    text: '#ffffff',
    heart: ['#e516a0', '#ee2bad', '#f643ba', '#fe53c5'],
    name: 'Rosa',
    key: 'pink',
    age: '45-59 år',
  },
  6: {
    main: '#F14B17',
    light: '#F8735C',
    text: '#ffffff',
    heart: ['#e6300d', '#f13b17', '#f35333', '#ff684a'],
    name: 'Röd',
    key: 'red',
    age: '60-74 år',
  },
  7: {
    main: '#FFA000',
    light: '#FFC33C',
    text: '#ffffff',
    heart: ['#f58500', '#ff9310', '#ffa60f', '#ffbc21'],
    name: 'Orange',
    key: 'orange',
    age: '75+ år',
  },
};

/** The colours of a viewer group, or grey if there is no such group. */
export const juryColors = (jury?: number | null): JuryColors => themes[jury ?? 0] ?? themes[0];

export interface ProfileColors {
  main: string;
  light: string;
  /** Text. */
  tx: string;
  /** Accent: borders of buttons, highlighted numbers, small icons. */
  dv: string;
}

/**
 * The colours of a viewer's profile page: those of their theme or, without one, white with an
 * accent in the colour of the viewer group (`jury`). If the theme has no colours, the accent is
 * grey.
 */
export function defaultProfileStyle(
  profileThemes?: readonly { theme?: string; assets?: { col?: ProfileColors } }[] | null,
  profileStyle?: readonly number[] | null,
  jury?: number | null,
): ProfileColors {
  const chosen = themeNumbered(profileThemes, profileStyle?.[1]);
  if (chosen?.assets?.col) return chosen.assets.col;
  const accent = juryColors(chosen ? 0 : jury).main;
  return { main: '#ffffff', light: '#F4F6F9', tx: baseColors.black, dv: accent };
}
