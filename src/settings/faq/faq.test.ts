/*
 * Checks how answers are cut into paragraphs and blocks, how list items and heart groups are read
 * from tags, and how the questions are collected from the language file.
 */
import i18next from 'i18next';

import { cutAnswer, groupsIn, itemsIn } from './cutAnswer';
import { readFaq } from './readFaq';

const tag = (name: string, content = '') => ({ name, attributes: {}, content });

// Blank text between two blocks makes no paragraph, a block inside an inline tag stays unparsed in
// its content, and unknown or unclosed tags remain plain text.
test.each([
  ['a[B]b[/b][ranking][/ranking]c', [['a', tag('b', 'b')], tag('ranking'), ['c']]],
  ['[ranking][/ranking]\n[ranking][/ranking]', [tag('ranking'), tag('ranking')]],
  ['[b][ranking][/ranking][/b]', [[tag('b', '[ranking][/ranking]')]]],
  ['[x]a[/x] [b c]d[/b] [ranking]', [['[x]a[/x] [b c]d[/b] [ranking]']]],
])('%j is cut into paragraphs and blocks', (text, pieces) => {
  expect(cutAnswer(text, ['b'], ['ranking'])).toEqual(pieces);
});

// Only a lower-case "[/item]" ends an item, so "[/ITEM]" stays in the text and the unclosed "c" is
// dropped.
test.each([
  ['[ITEM]a[/item][item]&QUOT;b&quot;[/item]', ['a', '"b"']],
  ['[item]a[/ITEM][item]b[/item][item]c', ['a[/ITEM]b']],
  ['a', []],
])('the items of %j', (content, items) => expect(itemsIn(content)).toEqual(items));

// The string 'false' is not empty, so alla counts as set.
test.each([
  [{ jury: "'3'" }, [3]],
  [{ jury: '2', alla: 'false' }, [1, 2, 3, 4, 5, 6, 7]],
  [{ jury: '8' }, []],
  [{}, []],
])('the hearts of %j', (attributes, groups) => expect(groupsIn(attributes)).toEqual(groups));

// The key "x_y_q" is cut at its first underscore, so its answer is "x_a".
test('questions keep the order of the file, and a language without any takes the Swedish ones', async () => {
  const qna = {
    '10_q': 'Tio?',
    '10_a': 'Ja',
    x_y_q: 'X?',
    x_a: 'Y',
    '3_q': { no: 'text' },
    '2_q': 'Två?',
    '2_a': 'Nej',
  };
  const resources = { sv: { translation: { faq: { qna } } }, en: { translation: {} } };
  await i18next.init({ lng: 'en', fallbackLng: 'sv', resources });
  expect(readFaq()).toEqual([
    { question: 'Tio?', answer: 'Ja' },
    { question: 'X?', answer: 'Y' },
    { question: 'Två?', answer: 'Nej' },
  ]);
  i18next.removeResourceBundle('sv', 'translation');
  expect(readFaq()).toEqual([]);
});
