import { readFileSync } from 'node:fs';

import { buildSettings } from '../src/core/settings/buildSettings';
import { checkRelease } from './checkRelease';

const EXAMPLE = readFileSync('.env.example', 'utf8');
const names = [...EXAMPLE.matchAll(/^(\w+)=/gm)].map(([, name]) => name);
const sound: Record<string, string> = {
  ...Object.fromEntries(names.map((name) => [name, 'https://a.example'])),
  EXPO_PUBLIC_ENVIRONMENT: 'live',
  EXPO_PUBLIC_GRAPHQL_REALTIME: 'wss://a.example',
  BUILD_NUMBER: '7',
};

const faultsOf = (given: Record<string, string>, isForPhone = false) => {
  try {
    checkRelease(given, isForPhone);
    return [];
  } catch (error) {
    return (error as Error).message.split('\n').slice(1);
  }
};

test('the example names every setting, and a release with all of them is sound', () => {
  expect(names).toEqual(expect.arrayContaining(Object.keys(buildSettings)));
  expect(faultsOf(sound)).toEqual([]);
});

test.each([
  ['BUILD_NUMBER', '', 'is missing'],
  ['BUILD_NUMBER', '7b', 'must be a whole number'],
  ['GOOGLE_SERVICES_FILE', '', 'is missing'],
  ['EXPO_PUBLIC_BACKEND_KEY', '', 'is missing'],
  ['EXPO_PUBLIC_STATIC_BASE', 'a.example/static', 'must begin with "https://"'],
  ['EXPO_PUBLIC_STATIC_BASE', 'HTTP://a.example', 'must begin with "https://"'],
  ['EXPO_PUBLIC_GRAPHQL_REALTIME', 'https://a.example', 'must begin with "wss://"'],
])('a release refuses %s=%s', (name, value, fault) => {
  expect(faultsOf({ ...sound, [name]: value })).toEqual([`${name} ${fault}`]);
  expect(faultsOf({ ...sound, [name]: value, EXPO_PUBLIC_ENVIRONMENT: 'staging' })).toEqual([]);
});

test('all faults are named at once', () => {
  expect(faultsOf({ EXPO_PUBLIC_ENVIRONMENT: 'live' })).toHaveLength(names.length - 1);
});

test('a build that needs to know its backend must be told', () => {
  const missing = [expect.stringContaining('EXPO_PUBLIC_ENVIRONMENT is missing')];
  expect(faultsOf({})).toEqual([]);
  expect(faultsOf({}, true)).toEqual(missing);
  expect(faultsOf({ EXPO_PUBLIC_BACKEND: 'http://10.0.0.2:4000' }, true)).toEqual([]);
  expect(faultsOf({ ...sound, EXPO_PUBLIC_ENVIRONMENT: '' })).toEqual(missing);
});
