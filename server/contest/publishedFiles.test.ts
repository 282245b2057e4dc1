import { versioned } from './publishedFiles';

test('content has the same version until something in it changes', () => {
  const texts = (title: string) => versioned({ vote: { title }, menu: { title: 'MER' } }).v;
  expect(texts('Rösta')).toBe(texts('Rösta'));
  expect(texts('Rösta')).not.toBe(texts('Rösta!'));
  // A later change adds 1 to the version. The sum must have only digits too, or phones misread it.
  expect(String(texts('Rösta') + 1)).toMatch(/^\d+$/);
});
