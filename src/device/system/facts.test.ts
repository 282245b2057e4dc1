/*
 * Needs tests that run as Android, where `osName` isn't read.
 */
import { facts } from './facts';

test('crash reports name an Android’s system, not the maker’s build of it', () => {
  expect(facts.systemName).toBe('Android');
});
