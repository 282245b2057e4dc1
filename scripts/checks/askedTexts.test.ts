import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { askedTexts, lacking } from './askedTexts';

const SCREEN = `
  type Texts = (key: string, fallback: string) => string;
  declare function useTexts(prefix?: string): Texts;
  declare function textsOf(prefix?: string): Texts;

  function Votes(round: 1 | 2, place: number, show: string, isOpen: boolean) {
    const t = useTexts('vote');
    t('title', 'Rösta');
    t('group', 'Grupp');
    t(isOpen ? 'open' : 'closed', 'Läge');
    t(\`round_\${round}\`, 'Omgång');
    t(\`place_\${place}\`, 'Plats');
    t(\`rank_\${place}\`, 'Rang');
    textsOf(\`shows.\${show}\`)('name', 'Namn');
  }
  function Menu() {
    const t = useTexts('menu');
    t('title', 'Meny');
  }
  const Button = ({ t }: { t: Texts }) => [t('open', 'Öppen'), t('next', 'Nästa')];`;

const english = {
  vote: { title: 'Vote', group: { a: 'A' }, open: 'Open', round_1: 'One', place_3: 'Third' },
  shows: { kv: { name: 'Name' } },
};

test('names each key that has no text, however it is asked for', () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'texts-'));
  const file = path.join(folder, 'Screen.tsx');
  writeFileSync(file, SCREEN);
  const missing = lacking(askedTexts([file]), english);
  rmSync(folder, { recursive: true });

  expect(missing.map(({ key }) => key)).toEqual([
    'vote.group',
    'vote.closed',
    'vote.round_2',
    'vote.rank_*',
    'menu.title',
    '*.next',
  ]);
  expect(missing[0].place).toBe(`${file}:9`);
});
