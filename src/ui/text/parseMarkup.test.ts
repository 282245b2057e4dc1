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
