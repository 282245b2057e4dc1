/**
 * The profile themes. `colors` are the colours in the pictures, from top to bottom. `col` has the
 * colours of the profile page.
 */
export const profileThemes = [
  {
    theme: '1',
    title: 'Norrsken',
    unlocksAt: 1,
    colors: ['#3BE8B0', '#2A1A8F'],
    col: { main: '#EDFCF6', light: '#CDF3E4', tx: '#1B1464', dv: '#0B8F6C' },
  },
  {
    theme: '2',
    title: 'Sockervadd',
    unlocksAt: 4,
    colors: ['#FFC2E6', '#8C6BFF'],
    col: { main: '#FFF1F9', light: '#FBD9EE', tx: '#45195E', dv: '#8C5BF0' },
  },
  {
    theme: '3',
    title: 'Solnedgång',
    unlocksAt: 5,
    colors: ['#FFD36B', '#C7247A'],
    col: { main: '#FFF4E6', light: '#FFDFC2', tx: '#571234', dv: '#C7247A' },
  },
  {
    theme: '4',
    title: 'Midnatt',
    unlocksAt: 2,
    colors: ['#3542B0', '#0A0D2E'],
    sparks: '#DDE3FF',
    col: { main: '#12163A', light: '#272D63', tx: '#F4F6FF', dv: '#8FA0FF' },
  },
  {
    theme: '5',
    title: 'Guldstoft',
    unlocksAt: 9,
    colors: ['#F5C542', '#8A5410'],
    sparks: '#FFF6D1',
    col: { main: '#FFF9E5', light: '#F7E7B4', tx: '#412C05', dv: '#B07A0C' },
  },
] as const;

/** The paths of a theme's pictures, both in the zip file with all of them and on the server. */
export const picturesOf = (theme: string) => ({
  th: `themes/${theme}.jpg`,
  fr: `frames/${theme}.png`,
  bg: `backgrounds/${theme}.jpg`,
  bgt: `backgrounds/${theme}_thumb.jpg`,
});

export const BUNDLE = 'v2.zip';

export const themesFile = () => ({
  version: 2,
  bundle: { zip: BUNDLE },
  themes: profileThemes.map(({ theme, title, unlocksAt, col }) => ({
    theme,
    title,
    unlocksAt,
    assets: { ...picturesOf(theme), col },
  })),
});
