/*
 * Tests how a post's content becomes blocks, and how a text is split into words and links.
 */
import { readBlocks } from './readBlocks';
import { parseEmojis, parseLinks } from './textParsers';

// Addresses are decoded twice where possible: "%25C3%25A5" becomes "%C3%A5" and then "å". "100%25"
// becomes "100%", which can't be decoded again and is kept. "%E0" fails the first time, so that
// address stays plain text, as a piece of its own.
test.each([
  [':heart: Heja', ['❤️ Heja']],
  [':-) Bra låt!', [':-) Bra låt!']],
  ['Kl 20:15:30', ['Kl 20:15:30']],
  ['Hej :finnsinte:då', ['Hej då']],
  [
    'Läs http://localhost:4000/a:heart:b och rösta',
    ['Läs ', { url: 'http://localhost:4000/a:heart:b' }, ' och rösta'],
  ],
  ['https://a.example/%25C3%25A5%7CLäs mer här\nSlut', [{ url: 'https://a.example/å' }, '\nSlut']],
  ['https%3A%2F%2Fa.example%2Fb%3Fc%7CLäs mer', [{ url: 'https://a.example/b?c' }]],
  [
    'Se https://a.example/b. Och http://a.example/c?d=1, https://a.example/e.',
    [
      'Se ',
      { url: 'https://a.example/b' },
      '. Och ',
      { url: 'http://a.example/c?d=1' },
      ', ',
      { url: 'https://a.example/e' },
      '.',
    ],
  ],
  ['(läs https://a.example/b)', ['(läs ', { url: 'https://a.example/b' }, ')']],
  ['Läs ”https://a.example/b.”', ['Läs ”', { url: 'https://a.example/b' }, '.”']],
  ['(https://a.example/Kvinto_(final)).', ['(', { url: 'https://a.example/Kvinto_(final)' }, ').']],
  ['https://a.example/100%25', [{ url: 'https://a.example/100%' }]],
  ['http://a.example/%E0 httpd app://vote', ['http://a.example/%E0', ' httpd app://vote']],
])('the text %j', (text, pieces) => {
  expect(parseLinks(text, parseEmojis)).toEqual(pieces);
});

/**
 * Content arrives as JSON text, so each case is encoded first.
 */
const blocksOf = (content: unknown) => readBlocks({ content: JSON.stringify(content) });

test('what is no list is a classic text, and a block without anything to show is left out', () => {
  expect([7, {}, 'Hej'].map(blocksOf)).toEqual([null, null, null]);
  // The other blocks lack something too: the text has no content, the video no id, and the image
  // only two of its three parts.
  const poll = { type: 'poll', pollId: 'p', question: '?', answers: '{' };
  const empty = [
    null,
    7,
    { type: 'text' },
    { type: 'video' },
    { type: 'image', content: 'a,1' },
    poll,
  ];
  expect(blocksOf(empty)).toEqual([]);
});

test('a rule follows every block but pictures and the last one', () => {
  // The part in double brackets must not show in the text. The picture's sizes, "0" and "x", are
  // unusable, so it gets 320 by 240.
  const text = { type: 'text', content: 'Hej[[a,1,1]]' };
  expect(blocksOf([{ type: 'image', content: 'a,0,x' }, text, text])).toEqual([
    {
      block: { type: 'image', picture: { address: 'a', width: 320, height: 240 } },
      hasRule: false,
    },
    { block: { type: 'text', text: 'Hej' }, hasRule: true },
    { block: { type: 'text', text: 'Hej' }, hasRule: false },
  ]);
});
