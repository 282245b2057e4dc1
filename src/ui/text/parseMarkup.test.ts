/*
 * Checks how `parseMarkup` splits a text, and that long faulty texts don't slow it down. Only
 * 'link' is passed as a name, so `[item]` stays plain text.
 */
import { parseMarkup } from './parseMarkup';

const link = (attributes: object, content: string) => ({ name: 'link', attributes, content });

test.each([
  ['plain [and] simple', ['plain [and] simple']],
  [
    'Se [link ext="https://a.test/x y"]här[/link].',
    ['Se ', link({ ext: 'https://a.test/x y' }, 'här'), '.'],
  ],
  ["[LINK ext='https://a.test']här[/Link]", [link({ ext: "'https://a.test'" }, 'här')]],
  ['[link]a[/link][link ext=b c=d]e[/link]', [link({}, 'a'), link({ ext: 'b', c: 'd' }, 'e')]],
  ['[link]aldrig slut', ['[link]aldrig slut']],
  ['[link][item]a[/item][/link]', [link({}, '[item]a[/item]')]],
])('%s', (text, parts) => {
  expect(parseMarkup(text, ['link'])).toEqual(parts);
});

test.each([
  ['an open tag with quotes', '[link', ' a="'],
  ['open tags', '', '[link]'],
  ['open tags in each other', '', '[link a=[link a="'],
  ['blanks', '[link', ' '],
])('%s, however many, are read at once', (_, begin, repeated) => {
  // The first case becomes 5 + 50,000 × 4 = 200,005 characters. No tag in these texts is ever
  // closed, so each comes back as one plain part.
  const text = begin + repeated.repeat(50_000);
  const started = performance.now();
  expect(parseMarkup(text, ['link'])).toEqual([text]);
  expect(performance.now() - started).toBeLessThan(2000);
});
