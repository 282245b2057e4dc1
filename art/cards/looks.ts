import { groups, NAVY } from '../brand/palette';
import type { motifs } from './motifs';

export interface Look {
  /** The colour of the frame, below its pattern. */
  ground: string;
  motif: keyof typeof motifs;
  colours: string[];
  /** The line around the picture. */
  line: string;
  /** The shape of the picture's corners, and their depth at the top and the bottom. */
  corner: 'round' | 'slant' | 'steps' | 'hollow';
  cut: [top: number, bottom: number];
  /** The ground of the texts, below the picture and on the back. */
  band: string;
  back?: string;
}

const look = (
  motif: Look['motif'],
  colours: string,
  corner: Look['corner'],
  cut: Look['cut'],
  rest: Pick<Look, 'ground' | 'line' | 'band' | 'back'>,
): Look => ({ motif, colours: colours.split(' '), corner, cut, ...rest });

/** The themes of the cards, by the first part of their files' names. */
export const looks = {
  60: look('dots', '#fff8e6 #fff8e6 #ff7d6b', 'round', [170, 30], {
    ground: '#2fb8ac',
    line: '#fff8e6',
    band: '#fff8e6',
  }),
  70: look('rings', '#6b3316 #be502b #f08a24 #f8c845', 'round', [120, 0], {
    ground: '#6b3316',
    line: '#fdeecb',
    band: '#fdeecb',
  }),
  80: look('stripes', '#1fe3ff #ff3fb4', 'slant', [120, 40], {
    ground: '#25104f',
    line: '#1fe3ff',
    band: '#e4fbff',
    back: '#f3fdff',
  }),
  90: look('confetti', '#7a2bd6 #00a99d #ff3d7f #1b1b3a', 'slant', [0, 110], {
    ground: '#ffe23d',
    line: '#1b1b3a',
    band: '#fffbdc',
  }),
  '00': look('pixels', '#1557c9 #2f8bf0 #8fd0ff #123a8c', 'steps', [78, 52], {
    ground: '#0a1f52',
    line: '#d9ecff',
    band: '#0a1f52',
  }),
  '04': look('sparkles', '#ffffff #ffd1ec #ffe680', 'hollow', [90, 50], {
    ground: '#e50075',
    line: '#ffd1ec',
    band: '#ffe9f5',
  }),
  10: look('bubbles', '#a5e41d #3fa535 #e6ff9c', 'round', [50, 50], {
    ground: '#62b81e',
    line: '#ffffff',
    band: '#f3fde0',
  }),
  15: look('facets', '#ff9310 #ffbc21 #f35333 #ff684a #f58500', 'slant', [60, 60], {
    ground: '#ff9310',
    line: '#ffffff',
    band: '#fff4e6',
  }),
  esc: look('hearts', '#f13b17 #2096f2 #ee2bad #82be00 #ffa000', 'round', [260, 0], {
    ground: '#ffffff',
    line: '#2096f2',
    band: '#eef6ff',
  }),
  hof: look('rays', '#e9b949 #9c7420', 'hollow', [64, 64], {
    ground: '#17130c',
    line: '#f6d77a',
    band: '#17130c',
  }),
  default: look('facets', '#c3c7d0 #d1d4db #e0e2e7 #aeb4c1', 'round', [18, 18], {
    ground: '#d1d4db',
    line: '#e50075',
    band: '#ffffff',
  }),
};

/** The back of several themes. */
export const plainLook: Look = {
  ...looks.default,
  colours: ['#f4f6f8', '#e6e7e9'],
  line: '#d1d4db',
};

/** The theme that the backend publishes. */
export const servedLook: Look = {
  motif: 'facets',
  colours: [...groups[4].shades, groups[5].shades[0], '#4a1d96'],
  corner: 'slant',
  cut: [96, 0],
  ground: groups[4].main,
  line: groups[2].main,
  band: NAVY,
};
