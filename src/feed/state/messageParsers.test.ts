/*
 * Checks how picture tags, chat tails and a last line break are taken out of a post's text.
 */
import { parseMessage, parseQuery, trimString } from './messageParsers';

// A size that is zero, negative or no number falls back to 360 by 480, each side by itself. A tag
// can't span two lines.
test.each([
  ['Hej [[a.jpg,640,480]]då', 'Hej då', 'a.jpg', 640, 480],
  ['[[a.jpg,0,x]]', '', 'a.jpg', 360, 480],
  ['[[a.jpg,-5,20,mer]]', '', 'a.jpg', 360, 20],
  ['[1] Se [[a.jpg,1,2]] och [[b]]', '[1] Se  och [[b]]', 'a.jpg', 1, 2],
  ['Öppen [[a.jpg\n]]', 'Öppen [[a.jpg\n]]', null, null, null],
])('the picture of %j', (given, text, imageUrl, imageWidth, imageHeight) => {
  expect(parseMessage(given)).toMatchObject({ text, imageUrl, imageWidth, imageHeight });
});

// The first "[[" takes the rest of the line with it, so the text is searched only once.
test('a text full of open tags is read at once', () => {
  const text = '[['.repeat(200_000);
  const started = performance.now();
  expect(parseMessage(text)).toMatchObject({ text, image: null });
  expect(performance.now() - started).toBeLessThan(2000);
});

// The first "CHAT?" splits the text, and a later one stays in the id.
test.each([
  ['Kom! CHAT?lr1&videoId=CHAT?', 'Kom! ', 'lr1&videoId=CHAT?'],
  ['Kom! CHAT?', 'Kom! ', ''],
  ['Kom!', 'Kom!', null],
])('the chat tail of %j', (given, textContent, url) => {
  expect(parseQuery(given)).toEqual({ textContent, url });
});

test('only the last line break is trimmed', () => {
  expect(['a\n\n', 'a\nb', ''].map(trimString)).toEqual(['a\n', 'a\nb', '']);
});
