/*
 * Checks which settings `checkRelease` accepts for a release and how it words each refusal. The
 * setting names come from `.env.example`, and `sound` gives each a value that passes. Most cases
 * then change one entry of a copy of `sound` and compare the whole list of faults, so a fault too
 * many fails as well. The paths are relative, so the tests must run from the project's root.
 */
import { readFileSync } from 'node:fs';

import { buildSettings } from '../src/core/settings/buildSettings';
import { checkRelease } from './checkRelease';

const EXAMPLE = readFileSync('.env.example', 'utf8');
/**
 * With the `m` flag, `^` matches at the start of every line, so a line that begins with `#` or a
 * space gives no name.
 */
const names = [...EXAMPLE.matchAll(/^(\w+)=/gm)].map(([, name]) => name);
/**
 * Fourteen times three characters and one more make 43, then comes `=`: just the form that
 * `checkRelease` wants for the two keys. It holds both `-` and `_`, so neither may be refused.
 */
const KEY = `${'a-_'.repeat(14)}a=`;
/**
 * The order matters: every name first gets a plain https address, and the entries below replace it
 * where another form is needed. `package.json` stands for both Google files because only their
 * existence is checked.
 */
const sound: Record<string, string> = {
  ...Object.fromEntries(names.map((name) => [name, 'https://a.example'])),
  EXPO_PUBLIC_ENVIRONMENT: 'live',
  EXPO_PUBLIC_BACKEND_KEY: KEY,
  EXPO_PUBLIC_ANSWER_KEY: KEY,
  EXPO_PUBLIC_GRAPHQL_REALTIME: 'wss://a.example',
  EXPO_PUBLIC_ARENA_ADDRESS: 'https://a.example/',
  EXPO_PUBLIC_PARTNER_ADDRESS: 'https://a.example/in/',
  EXPO_PUBLIC_BUNDLE_ID: 'example.songs',
  EXPO_PUBLIC_SUPPORT_ADDRESS: 'help@a.example',
  EXPO_PUBLIC_GOOGLE_CLIENT_ID: '7-a.apps.googleusercontent.com',
  EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID: '7-b.apps.googleusercontent.com',
  GOOGLE_SERVICES_FILE: 'package.json',
  GOOGLE_SERVICES_FILE_IOS: 'package.json',
  BUILD_NUMBER: '7',
};

/**
 * The message's first line is a heading, so `slice(1)` leaves one line per fault. `isForPhone` is
 * always passed on, or `checkRelease` would work it out from the arguments of the test's own
 * process.
 */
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

// An empty value counts as missing before its form is looked at. The form comes next and the
// limits last: `7b` is no whole number, while 2100000001 has the right form and is one too high.
test.each([
  ['BUILD_NUMBER', '', 'is missing'],
  ['BUILD_NUMBER', '7b', 'must be a whole number'],
  ['BUILD_NUMBER', '2100000001', 'must be at most 2100000000'],
  ['GOOGLE_SERVICES_FILE', '', 'is missing'],
  ['GOOGLE_SERVICES_FILE_IOS', '~/nowhere.plist', 'names no file'],
  ['EXPO_PUBLIC_BACKEND_KEY', '', 'is missing'],
  ['EXPO_PUBLIC_ANSWER_KEY', KEY.replace('-', '+'), 'must be 32 bytes in URL-safe Base64'],
  ['EXPO_PUBLIC_STATIC_BASE', 'a.example/static', 'must begin with "https://"'],
  ['EXPO_PUBLIC_STATIC_BASE', 'HTTP://a.example', 'must begin with "https://"'],
  ['EXPO_PUBLIC_STATIC_BASE', 'https://a.example/', 'must not end with "/"'],
  ['EXPO_PUBLIC_GRAPHQL_ADDRESS', 'https://a.example/graphql/', 'must not end with "/"'],
  ['EXPO_PUBLIC_GRAPHQL_REALTIME', 'wss://a.example/graphql/', 'must not end with "/"'],
  ['EXPO_PUBLIC_ARENA_ADDRESS', 'https://a.example', 'must end with "/"'],
  ['EXPO_PUBLIC_GRAPHQL_REALTIME', 'https://a.example', 'must begin with "wss://"'],
  ['EXPO_PUBLIC_BUNDLE_ID', 'example.my-songs', 'must look like "com.example.app"'],
  ['EXPO_PUBLIC_GOOGLE_IOS_CLIENT_ID', '7-b', 'must end with ".apps.googleusercontent.com"'],
  ['EXPO_PUBLIC_SUPPORT_ADDRESS', 'https://a.example', 'must be an e-mail address'],
])('a release refuses %s=%s', (name, value, fault) => {
  expect(faultsOf({ ...sound, [name]: value })).toEqual([`${name} ${fault}`]);
});

test('a build for trials says that nobody checks its settings', () => {
  const said = jest.spyOn(process.stderr, 'write').mockReturnValue(true);
  // `7b` would be refused in a release, but a staging build returns before any form is checked. It
  // only writes the warning, which the spy catches.
  expect(faultsOf({ EXPO_PUBLIC_ENVIRONMENT: 'staging', BUILD_NUMBER: '7b' })).toEqual([]);
  expect(said.mock.calls).toEqual([[expect.stringContaining('Nobody checks these settings')]]);
  said.mockRestore();
  expect(faultsOf(sound)).toEqual([]);
});

// In any other environment, a browser signs everybody in as the same sample viewer.
test.each(['Live', 'production', '“live”'])('a release is not called %s', (name) => {
  expect(faultsOf({ ...sound, EXPO_PUBLIC_ENVIRONMENT: name })).toEqual([
    'EXPO_PUBLIC_ENVIRONMENT must be "live" for a release',
  ]);
});

test('all faults are named at once', () => {
  // Every name but the environment is missing. This holds only while `.env.example` lists exactly
  // the settings that `checkRelease` needs: one extra name there makes the count wrong.
  expect(faultsOf({ EXPO_PUBLIC_ENVIRONMENT: 'live' })).toHaveLength(names.length - 1);
});

test('a build that needs to know its backend must be told', () => {
  const missing = [expect.stringContaining('EXPO_PUBLIC_ENVIRONMENT is missing')];
  // Without an environment, nothing is refused until something shows that it matters: a phone
  // build without a backend's address, or a static base that is set, as in `sound`.
  expect(faultsOf({})).toEqual([]);
  expect(faultsOf({}, true)).toEqual(missing);
  expect(faultsOf({ EXPO_PUBLIC_BACKEND: 'http://10.0.0.2:4000' }, true)).toEqual([]);
  expect(faultsOf({ ...sound, EXPO_PUBLIC_ENVIRONMENT: '' })).toEqual(missing);
});
