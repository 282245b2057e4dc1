/*
 * Gives samples of the text styles, each as a name and a `draw` function that returns it with
 * Swedish text.
 */
import { B, Footnote, H1, H2, H3, H4, I, Label, P, Small } from '../text/textStyles';
import type { Piece } from './Piece';

export const textPieces: Piece[] = [
  {
    name: 'H1',
    isDark: true,
    // The second heading gets both `white` and a red `color`, and its text says "always white", so
    // red letters here would contradict it.
    draw: () => (
      <>
        <H1>Hela Sverige röstar</H1>
        <H1 white style={{ color: 'red' }}>
          Alltid vit
        </H1>
      </>
    ),
  },
  { name: 'H2', draw: () => <H2>Kvällens startfält</H2> },
  { name: 'H3', draw: () => <H3>Sju bidrag, fyra hjärtan</H3> },
  { name: 'H4', draw: () => <H4>Röstningen är öppen</H4> },
  {
    name: 'P',
    // The explicit `{' '}` keeps the space after "och", because JSX drops whitespace that contains
    // a line break.
    draw: () => (
      <P>
        Ge ditt hjärta till <B>den bästa låten</B>, <B semi>den näst bästa</B> och{' '}
        <B extra>alla andra</B>. <I>Hur många gånger som helst.</I>
      </P>
    ),
  },
  {
    name: 'B',
    draw: () => (
      <>
        <B>Fet</B>
        <B extra>Fetast</B>
        <B semi>Halvfet</B>
      </>
    ),
  },
  { name: 'I', draw: () => <I>Lutande</I> },
  { name: 'Label', draw: () => <Label>Användarnamn</Label> },
  { name: 'Footnote', draw: () => <Footnote>Villkoren gäller från i dag.</Footnote> },
  { name: 'Small', isDark: true, draw: () => <Small>DIREKT</Small> },
];
