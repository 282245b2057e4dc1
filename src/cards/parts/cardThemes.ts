import type { TextStyle } from 'react-native';

import type { CardTheme } from '../state/records';

type Source = number | { uri: string };

export interface Look {
  front: Source;
  foil?: Source;
  back: Source;
  /** The colour of the rarity and the serial number. */
  color: string;
  /** The colour of the facts on the back. */
  accentColor: string;
  regular: TextStyle;
  /** For the labels of the facts. */
  bold: TextStyle;
  headline: TextStyle;
  /**
   * Added to the headline's style: `number` for the number before the title, `backHeadline` for the
   * title on the back.
   */
  number?: TextStyle;
  backHeadline?: TextStyle;
  /**
   * Whether the theme comes from the server. Then the headline on the front is a little higher, and
   * a long text on the back isn't cut off.
   */
  isCustom?: boolean;
}

const GREY = '#4A4A4A';
const regular = { fontFamily: 'Kanto-Regular' };
const bold = { fontFamily: 'Kanto-Bold' };

const plain = {
  back: require('@/assets/img/cardbgs/whiteback.png'),
  color: GREY,
  accentColor: '#E50075',
  regular,
  bold,
  headline: { ...bold, color: GREY },
  backHeadline: { color: GREY },
};

const accented = (accentColor: string) => ({ accentColor, backHeadline: { color: accentColor } });
const allIn = (color: string) => ({ ...accented(color), color, headline: { ...bold, color } });

const fallback: Look = {
  ...plain,
  front: require('@/assets/img/cardbgs/defaultfront.png'),
  back: require('@/assets/img/cardbgs/defaultback.png'),
};

export const builtInThemes = new Map<string, Look>([
  [
    '60',
    {
      ...plain,
      ...accented(GREY),
      front: require('@/assets/img/cardbgs/60front-B.png'),
      foil: require('@/assets/img/cardbgs/foil/60front.png'),
      back: require('@/assets/img/cardbgs/60back-B.png'),
    },
  ],
  [
    '70',
    {
      ...plain,
      ...accented('#BE502B'),
      front: require('@/assets/img/cardbgs/70front.png'),
      foil: require('@/assets/img/cardbgs/foil/70front.png'),
      back: require('@/assets/img/cardbgs/70back.png'),
    },
  ],
  [
    '80',
    {
      ...plain,
      ...accented('#109CBD'),
      front: require('@/assets/img/cardbgs/80front.png'),
      foil: require('@/assets/img/cardbgs/foil/80front.png'),
      back: require('@/assets/img/cardbgs/80back.png'),
      bold: regular,
    },
  ],
  [
    '90',
    {
      ...plain,
      ...accented(GREY),
      front: require('@/assets/img/cardbgs/90front.png'),
      foil: require('@/assets/img/cardbgs/foil/90front.png'),
      regular: { ...regular, letterSpacing: 1 },
      bold: { ...bold, letterSpacing: 1 },
      headline: { ...regular, color: GREY, letterSpacing: 3 },
    },
  ],
  [
    '00',
    {
      ...plain,
      front: require('@/assets/img/cardbgs/00front.png'),
      foil: require('@/assets/img/cardbgs/foil/00front.png'),
      color: '#fff',
      regular: { ...regular, lineHeight: 17 },
      headline: { ...bold, color: '#fff' },
    },
  ],
  [
    '04',
    {
      ...plain,
      front: require('@/assets/img/cardbgs/04front.png'),
      foil: require('@/assets/img/cardbgs/foil/04front.png'),
      color: 'black',
    },
  ],
  [
    '10',
    {
      ...plain,
      front: require('@/assets/img/cardbgs/10front.png'),
      foil: require('@/assets/img/cardbgs/foil/10front.png'),
    },
  ],
  [
    '15',
    {
      ...plain,
      front: require('@/assets/img/cardbgs/15front.png'),
      foil: require('@/assets/img/cardbgs/foil/15front.png'),
      color: 'black',
    },
  ],
  [
    'ESC',
    {
      ...plain,
      ...allIn('#000000'),
      front: require('@/assets/img/cardbgs/escfront.png'),
      back: require('@/assets/img/cardbgs/escback.png'),
    },
  ],
  [
    'HOF',
    {
      ...plain,
      ...allIn('#ffffff'),
      front: require('@/assets/img/cardbgs/hoffront.png'),
      back: require('@/assets/img/cardbgs/hofback.png'),
    },
  ],
  ['default', fallback],
]);

const customLook = ({ frontImage, backImage, textColor }: CardTheme): Look => ({
  ...plain,
  ...allIn(textColor === 'light' ? '#fff' : '#000'),
  front: frontImage ? { uri: frontImage } : fallback.front,
  back: backImage ? { uri: backImage } : fallback.back,
  number: regular,
  isCustom: true,
});

/** "C:17" is a theme from the server. An unknown theme gets the default look. */
export function lookOf(theme = '', published?: Record<string, CardTheme> | null): Look {
  const custom = theme.includes('C:') && published?.[theme.split(':')[1]];
  return custom ? customLook(custom) : (builtInThemes.get(theme) ?? fallback);
}
