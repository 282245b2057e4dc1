import { versioned } from './publishedFiles';

test('content has the same version until something in it changes', () => {
  const texts = (title: string) => versioned({ vote: { title }, menu: { title: 'MER' } }).v;
  expect(texts('Rösta')).toBe(texts('Rösta'));
  expect(texts('Rösta')).not.toBe(texts('Rösta!'));
  // Phones read whole digits, and a director's change adds one.
  expect(String(texts('Rösta') + 1)).toMatch(/^\d+$/);
});
