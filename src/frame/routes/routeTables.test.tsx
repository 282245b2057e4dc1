/*
 * Checks both route tables and the path rules without drawing anything. The real router matches a
 * path, and the tests compare the props of the element it finds, together with the path's
 * parameters. The screens are replaced by empty components, but the redirects are real, so their
 * `to` can be read.
 */
import type { ReactElement } from 'react';
import { matchRoutes, type RouteObject } from 'react-router';

import { viewerIsMinor } from '@/backend/user/isMinor';
import type { UserRecord } from '@/backend/user/userRecord';
import { lockedRouteTable } from './lockedRouteTable';
import { avoidLocations, isClosed } from './pathRules';
import { routeTable } from './routeTable';

// No test here draws a screen, so empty screens will do.
jest.mock('./screens', () => new Proxy({}, { get: () => () => null }));

/** What a path shows: the props of its screen or redirect, and the path's parameters. */
function shown(table: RouteObject[], path: string) {
  const match = matchRoutes(table, path)?.at(-1);
  if (!match) return null;
  const { props } = match.route.element as ReactElement<Record<string, unknown>>;
  // A parameter would win over a prop of the same name.
  return { ...props, ...match.params };
}

const inputs = { competitionNr: 4, lastLocations: ['/vote'] };
/**
 * One table for each kind of viewer. The stranger could vote, yet must still be sent to sign in
 * first.
 */
const tables: Record<string, RouteObject[]> = {
  adult: routeTable({ ...inputs, isChild: false, hasStartOrder: true }),
  child: routeTable({ ...inputs, isChild: true, hasStartOrder: true }),
  'adult too early': routeTable({ ...inputs, isChild: false, hasStartOrder: false }),
  stranger: lockedRouteTable({ isSignedIn: false, canVote: true }),
  waiting: lockedRouteTable({ isSignedIn: true, canVote: false }),
  voting: lockedRouteTable({ isSignedIn: true, canVote: true }),
};

// The expected values show which row won. `/account/profile` has no `tab`, so the case-sensitive
// row took it, while `/account/Profile` fell through to `:tab`. `/faq/6/more` has one segment too
// many for `:section?` and ends at `*`.
test.each([
  ['adult', '/vote/start', { start: true }],
  ['adult', '/vote/37', { entryId: '37' }],
  ['adult', '/account/profile', {}],
  ['adult', '/account/Profile', { tab: 'Profile', lastLocations: ['/vote'] }],
  ['adult', '/account/Trophies', { tab: 'Trophies', lastLocations: ['/vote'] }],
  ['adult', '/artistinfo/301/3', { entryId: '301', cid: '3' }],
  ['adult', '/rezeduzi', { '*': '' }],
  ['adult', '/groups/7/chat', { '*': '7/chat', lastLocations: ['/vote'] }],
  ['adult', '/prediction', { to: '/prediction/4' }],
  ['adult', '/faq/6/more', { '*': 'faq/6/more' }],
  ['child', '/account', { to: '/account/profile_select' }],
  ['adult too early', '/prediction/start', { to: '/' }],
])('%s at %s', (who, path, expected) => {
  expect(shown(tables[who], path)).toEqual(expected);
});

// `start: true` marks the vote screen that replaces another. It is missing for "waiting" at
// `/groups/7`, because an unknown path shows the lockdown page while voting isn't possible.
test.each([
  ['stranger', '/', { to: '/login' }],
  ['waiting', '/', { to: '/lockdown' }],
  ['voting', '/', { to: '/vote/start' }],
  ['voting', '/feed/init', { start: true }],
  ['voting', '/account/profile_settings', { start: true, tab: 'profile_settings' }],
  ['voting', '/vote/37', { entryId: '37' }],
  ['voting', '/groups/7', { start: true, '*': 'groups/7' }],
  ['voting', '/prediction', { start: true, '*': 'prediction' }],
  ['waiting', '/groups/7', { '*': 'groups/7' }],
])('in lockdown, %s at %s', (who, path, expected) => {
  expect(shown(tables[who], path)).toEqual(expected);
});

test('the bar leaves some screens alone, also below a row that hands paths on', () => {
  const without = [
    '/',
    '/faq/6',
    '/account/profile',
    '/groups/42/settings',
    '/groups/create',
    '/quiz/game/q1',
  ];
  const withBar = [
    '/feed/init',
    '/account',
    '/account/Profile',
    '/groups/42',
    '/groups/42/isChat',
    '/quiz',
    '/nowhere',
  ];
  const paths = [...without, ...withBar];
  // `filter` keeps the order, so this holds only if each path of the first list hides the bar and
  // none of the second does.
  expect(paths.filter((pathname) => avoidLocations({ pathname }))).toEqual(without);
});

test('a child may go where it meets nobody, until a guardian agrees', () => {
  // The order matters: the first eight are the ones open to a child, and `slice(0, 8)` below
  // counts on that. The spellings of `/friend/fan1` with a capital or extra slashes must stay
  // closed as well.
  const paths = [
    ...['/feed/init', '/vote/302', '/gamestate/4', '/artistinfo/301/3', '/profile/900/Feed'],
    ...['/account', '/account/profile_select', '/faq/6'],
    ...[
      '/friend/fan1',
      '/Friend/fan1/',
      '//friend/fan1',
      '/account/Friends',
      '/account/avatar',
      '/account/Profile',
    ],
    ...['/groups/create', '/rezeduzi', '/quiz', '/artistfriends/301', '/prediction', '/nowhere'],
  ];
  // Puts one viewer into a minimal state and returns the paths that aren't closed to them.
  const openTo = (record: Partial<UserRecord>) => {
    const users = { milo: { userId: 'milo', ...record } };
    const state = { user: { currentUserId: 'milo', lastUserId: null, users } };
    return paths.filter((path) => !isClosed(viewerIsMinor(state), path));
  };
  // Counted from the current year, so the viewer stays 10 or 11 years old whenever the test runs.
  const birthYear = new Date().getFullYear() - 11;
  expect(openTo({ birthYear })).toEqual(paths.slice(0, 8));
  // Without a birth year the viewer is treated as a child.
  expect(openTo({})).toEqual(paths.slice(0, 8));
  expect(openTo({ birthYear, guardianStatus: { state: 'approved' } })).toEqual(paths);
});
