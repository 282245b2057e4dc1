/*
 * Plays a series of screens through one mounted tree and checks what the screen reader says after
 * each. `FirstHeading` remembers what it said last, so a step depends on those before it and their
 * order matters.
 */
import { act, render, screen } from '@testing-library/react-native';

import { playedReader } from '@/app/testing/phone/screenReader';
import { BehindLayers } from '@/device/screen/BehindLayers';
import { ModalLayer } from '../modal/ModalLayer';
import { FirstHeading } from './FirstHeading';
import { B, H2 } from './textStyles';

interface Shown {
  of: string | false;
  /** Each one is mounted anew when its number changes. */
  headings: [number, string][];
  dialog?: string;
}

/**
 * The dialog is drawn beside `BehindLayers`, not inside it, so it can cover the page without being
 * part of it.
 */
const App = ({ of, headings, dialog }: Shown) => (
  <>
    <BehindLayers>
      <FirstHeading of={of}>
        {headings.map(([key, text]) => (
          <H2 key={key} role="heading">
            <B>{text}</B>
          </H2>
        ))}
      </FirstHeading>
    </BehindLayers>
    {dialog && <ModalLayer name={dialog} />}
  </>
);

beforeAll(() => jest.useFakeTimers());
afterAll(() => jest.useRealTimers());

test('a phone says the first heading of each page once, and the name of a dialog', async () => {
  // Keys decide whether a heading is the same one. From '/faq' to '/faq/2' key 1 stays mounted
  // with the same words, so nothing is said. From '/quiz' to '/quiz/7' key 5 gives way to key 6,
  // so 'Quiz' is said again.
  const steps: [what: string, Shown, said: string[]][] = [
    [
      'a page',
      {
        of: '/faq',
        headings: [
          [1, 'Frågor'],
          [2, 'Röstning'],
        ],
      },
      ['Frågor'],
    ],
    [
      'a later heading',
      {
        of: '/faq',
        headings: [
          [3, 'Nytt'],
          [1, 'Frågor'],
        ],
      },
      [],
    ],
    [
      'another tab',
      {
        of: '/faq/2',
        headings: [
          [1, 'Frågor'],
          [4, 'Kort'],
        ],
      },
      [],
    ],
    ['a page that loads', { of: '/quiz', headings: [] }, []],
    ['the loaded page', { of: '/quiz', headings: [[5, 'Quiz']] }, ['Quiz']],
    ['a page of the same name', { of: '/quiz/7', headings: [[6, 'Quiz']] }, ['Quiz']],
    ['a dialog', { of: '/quiz/7', headings: [[6, 'Quiz']], dialog: 'Regler' }, ['Regler']],
    ['a covered page', { of: '/vote', headings: [[7, 'Rösta']], dialog: 'Regler' }, []],
    ['the uncovered page', { of: '/vote', headings: [[7, 'Rösta']] }, ['Rösta']],
    ['a closed sheet', { of: false, headings: [[8, 'Ditt konto']] }, []],
    ['the open sheet', { of: 'method', headings: [[8, 'Ditt konto']] }, ['Ditt konto']],
    ['a heading that changes unseen', { of: false, headings: [[8, 'Vera']] }, []],
    ['the sheet once more', { of: 'method', headings: [[8, 'Vera']] }, ['Vera']],
    ['a page and a dialog at once', { of: '/', headings: [[9, 'Start']], dialog: 'Hej' }, ['Hej']],
  ];
  // Begins with nothing shown, so that the first step is an update like the others.
  render(<App of={false} headings={[]} />);
  for (const [what, shown, said] of steps) {
    screen.rerender(<App {...shown} />);
    await act(() => jest.advanceTimersByTimeAsync(1000));
    // `splice(0)` also empties the list, so the next step sees only its own words. `what` is on
    // both sides to name the step in a failure.
    expect([what, playedReader.said.splice(0)]).toEqual([what, said]);
  }
});
