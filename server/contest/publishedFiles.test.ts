import { versioned } from './publishedFiles';

test('content has the same version until something in it changes', () => {
  const texts = (title: string) => versioned({ vote: { title }, menu: { title: 'MER' } }).v;
  expect(texts('Rösta')).toBe(texts('Rösta'));
  expect(texts('Rösta')).not.toBe(texts('Rösta!'));
  // A version must have only digits, or phones misread it. A change through `/control` adds 1.
  expect(String(texts('Rösta') + 1)).toMatch(/^\d+$/);
});
