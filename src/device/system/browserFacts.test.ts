import { browserFacts } from './browserFacts';

const plain = { os: 'web', isTablet: false };

test.each([
  ['', plain],
  ['?waits=0', plain],
  ['?os=android', plain],
  ['?os=ios', { ...plain, os: 'ios', systemName: 'iOS' }],
  ['?tablet', { ...plain, isTablet: true }],
  ['?tablet&os=ios', { os: 'ios', isTablet: true, systemName: 'iPadOS' }],
])('"%s" starts the page as the device that it names', (query, facts) => {
  expect(browserFacts(query, 'Mozilla/5.0 Chrome/143.0.0.0 Safari/537.36')).toMatchObject(facts);
});
