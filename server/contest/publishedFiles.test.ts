import { versioned } from './publishedFiles';

test('content has the same version until something in it changes', () => {
  const texts = (title: string) => versioned({ vote: { title }, menu: { title: 'MER' } }).v;
  expect(texts('Rösta')).toBe(texts('Rösta'));
  expect(texts('Rösta')).not.toBe(texts('Rösta!'));
  // Phones take only a whole number as a version, also after a director's change, which adds 1 to
  // it.
  expect(String(texts('Rösta') + 1)).toMatch(/^\d+$/);
});
