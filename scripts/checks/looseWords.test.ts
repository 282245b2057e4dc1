/*
 * Lints a screen held in a string with the project's own ESLint config, and compares the lines
 * that `no-restricted-syntax` reports with those marked `loose`. A missed word and a false alarm
 * both fail the test.
 */
import { Linter } from 'eslint';

import config from '../../eslint.config';

const SCREEN = `
  import { useTexts } from '@/core/texts/texts';
  import { Button, Icon, Layer, say } from './kit';

  export function Screen({ name, isOpen }: { name: string; isOpen: boolean }) {
    const t = useTexts('vote');
    const press = () => say('Något gick fel'); // loose
    return (
      <Layer name="Stäng" onClose={press}> {/* loose */}
        Välkommen {/* loose */}
        {isOpen && 'Kvar'} {/* loose */}
        {\`Hej \${name}\`} {/* loose */}
        {name + ' sjunger'} {/* loose */}
        {isOpen ? (name ? 'Nu' : null) : t('later', 'Sedan')} {/* loose */}
        <Button aria-label="Spara" /> {/* loose */}
        <Button label={isOpen ? 'Stoppa' : t('go', 'Kör')} /> {/* loose */}
        <Button label={t(isOpen ? 'open' : 'closed', 'Öppen')} />
        <Icon name="star" /> {name === 'LIVE' ? t('live', 'Just nu') : \`\${name}: 5\`} LIVE
      </Layer>
    );
  }`;

// Goes by `endLine`, because the JSX text with `Välkommen` already begins on the line of
// `<Layer>`. The sets let several messages on one line count once.
test('the lint finds the words in a screen that nobody looks up', () => {
  const messages = new Linter().verify(SCREEN, config, 'src/voting/Any.tsx');
  const found = messages.filter(({ ruleId }) => ruleId === 'no-restricted-syntax');
  const loose = SCREEN.split('\n').flatMap((line, at) => (line.includes('loose') ? at + 1 : []));
  expect(new Set(found.map(({ endLine }) => endLine))).toEqual(new Set(loose));
});
