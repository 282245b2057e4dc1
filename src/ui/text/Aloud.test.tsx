/*
 * Checks what a phone announces, through the calls of a mocked `announceForAccessibility`. One
 * tree is rerendered from state to state, and the calls add up until they are cleared.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';

import { ModalLayer } from '../modal/ModalLayer';
import { RenderIcon } from '../pictures/RenderIcon';
import { Aloud } from './Aloud';
import { FirstHeading } from './FirstHeading';
import { B, H2, P } from './textStyles';

const said = jest.mocked(AccessibilityInfo.announceForAccessibility);
/**
 * Compares the whole list, so an extra announcement fails as well as a missing one.
 */
const hears = (...texts: string[]) =>
  waitFor(() => expect(said.mock.calls.map(([text]) => text)).toEqual(texts));

test('a phone says what fails, all of it in one go, and again when it changes', async () => {
  const message = (text: string) => (
    <Aloud>
      <RenderIcon name="warning" />
      <B>{text}</B>
      <P>Försök igen.</P>
    </Aloud>
  );
  render(<P>Fyll i koden</P>);
  screen.rerender(message('Ogiltig kod'));
  await hears('Ogiltig kod\nFörsök igen.');
  screen.rerender(message('Vi fick inget svar.'));
  // The second line didn't change, so its effect doesn't run again and only the new words are
  // said.
  await hears('Ogiltig kod\nFörsök igen.', 'Vi fick inget svar.');
  said.mockClear();
  screen.rerender(<ModalLayer role="alertdialog" name="Något gick fel" />);
  await hears('Något gick fel');
  said.mockClear();
  // This heading reaches the screen reader by two ways, `Aloud` and `FirstHeading`, yet must be
  // heard once.
  const question = <H2 role="heading">Vem vann?</H2>;
  screen.rerender(
    <FirstHeading of="/quiz">
      <Aloud>{question}</Aloud>
    </FirstHeading>,
  );
  await hears('Vem vann?');
});
