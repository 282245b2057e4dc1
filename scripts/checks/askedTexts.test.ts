/*
 * Checks the comparison between the texts that source code asks for and the translations that
 * exist. Each test writes a small screen to a file, lets `askedTexts` read it, and hands the
 * result with a nested object of translations to `faultsIn` or `unaskedIn`. The first looks for
 * missing texts and differing placeholders, the second for translations without use. The screens
 * are only read, never run.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { askedTexts, faultsIn, unaskedIn, type AskedText } from './askedTexts';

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

/**
 * `group` is an object here, so it can't serve as the text `vote.group`. `place_3` is enough for
 * `place_*`, whose number isn't known, and `shows.kv.name` for any show.
 */
const english = {
  vote: { title: 'Vote', group: { a: 'A' }, open: 'Open', round_1: 'One', place_3: 'Third' },
  shows: { kv: { name: 'Name' } },
};

/** The check reads files, so write the screen's source to one. */
function askedBy(screen: string): AskedText[] {
  const folder = mkdtempSync(path.join(tmpdir(), 'texts-'));
  const file = path.join(folder, 'Screen.tsx');
  writeFileSync(file, screen);
  // The file must be read before its folder is removed. Each call has a folder of its own, so
  // screens can't mix.
  const asked = askedTexts([file]);
  rmSync(folder, { recursive: true });
  return asked;
}

/**
 * A place ends with a colon and the line. Only that number is kept, because the folder's name
 * differs on every run.
 */
const faultsOf = (screen: string, texts: object) =>
  faultsIn(askedBy(screen), texts).map(({ key, place, problem }) => ({
    key,
    line: Number(place.split(':').pop()),
    problem,
  }));

test('names each key that has no text, however it is asked for', () => {
  const missing = faultsOf(SCREEN, english);
  // `round` can only be 1 or 2, so the missing one is named exactly, while a `place` of any number
  // gives `rank_*`. `Button` gets its `t` from outside, so its prefix is unknown: `open` is found
  // under `vote`, but `next` is nowhere.
  expect(missing.map(({ key }) => key)).toEqual([
    'vote.group',
    'vote.closed',
    'vote.round_2',
    'vote.rank_*',
    'menu.title',
    '*.next',
  ]);
  expect(missing[0]).toEqual({ key: 'vote.group', line: 9, problem: 'is missing' });
});

test('names each text whose placeholders differ from the Swedish ones', () => {
  const screen = `
    type Texts = (key: string, fallback: string, values?: object) => string;
    declare function useTexts(prefix?: string): Texts;
    const FRIENDS = 'Vänner till {{name}}';
    function About(isNew: boolean, text: string) {
      const t = useTexts('about');
      t('version', 'Version {{version}}');
      t('order', '{{ artist }} med {{song}}');
      t('friends', FRIENDS);
      t('age', isNew ? 'Ny' : '{{days}} dagar');
      t('free', text);
      t('plain', 'Om appen');
    }`;
  const about = {
    version: 'Version {{versoin}}',
    order: '{{song}} by {{artist}}',
    friends: 'Friends',
    age: '{{days}} days',
    free: '{{anything}}',
    plain: 'About {{app}}',
  };
  // Order and inner spaces don't count, so `order` passes. `FRIENDS` is followed to its value,
  // `age` passes because one of its two fallbacks has `{{days}}`, and `free` has no known fallback
  // to compare with.
  expect(faultsOf(screen, { about }).map(({ key, problem }) => `${key} ${problem}`)).toEqual([
    'about.version has {{versoin}} in place of {{version}}',
    'about.friends has no placeholder in place of {{name}}',
    'about.plain has {{app}} in place of none',
  ]);
});

test('names each text under a key for which nobody asks', () => {
  const screen = `
    type Texts = (key: string, fallback: string) => string;
    declare function useTexts(prefix?: string): Texts;
    declare function useProgramTexts(): Texts;
    declare function textGroup(path: string): object;

    interface Props { t: Texts }
    const Next = ({ t }: Props) => t('next', 'Nästa');
    const Page = ({ t, ...rest }: Props & { title: string }) => <Next t={t} {...rest} />;
    const dayOf = (t: Texts, day: number) => t(\`day_\${day}\`, 'Dag');
    const cries: Record<string, (t: Texts) => string> = { clap: (t) => t('clap', 'Bravo!') };

    function Votes(cry: string) {
      const t = useTexts('vote.start');
      const program = useProgramTexts();
      program('pause', 'Paus');
      textGroup('help');
      return [t('hearts', 'Hjärtan'), dayOf(t, 1), cries[cry](t), <Page t={program} title="" />];
    }`;
  // `hearts_plural` is asked for by `hearts`, `day_1` through `dayOf`, and `clap` through the
  // functions in `cries`.
  const asked = { hearts: 'Heart', hearts_plural: 'Hearts', day_1: 'Monday', clap: 'Bravo!' };
  const texts = {
    vote: {
      start: { ...asked, pause: 'Pause', next: 'Next' },
      kv: { pause: 'Pause', next: 'Next', day_1: 'Monday', clap: 'Bravo!' },
    },
    help: { first: 'First' },
  };
  // `pause` and `next` are asked for only with `program`, directly or through `Page` and `Next`,
  // so they count under `vote.kv` but not under `vote.start`. For `day_1` and `clap` it is the
  // other way round. `textGroup` asks for all of `help`.
  expect(unaskedIn(askedBy(screen), texts)).toEqual([
    'vote.start.pause',
    'vote.start.next',
    'vote.kv.day_1',
    'vote.kv.clap',
  ]);
});
