import type { ReactElement } from 'react';
import { matchRoutes, type RouteObject } from 'react-router';

import { lockedRouteTable } from './lockedRouteTable';
import { routeTable } from './routeTable';

jest.mock('@/device/video/ClipView', () => ({ ClipView: () => null }));
// These tests only need to know which screen is chosen.
jest.mock('./screens', () => new Proxy({}, { get: () => () => null }));

/** What a path shows: the props of its screen or redirect, and the path's parameters. */
function shown(table: RouteObject[], path: string) {
  const match = matchRoutes(table, path)?.at(-1);
  if (!match) return null;
  const { props } = match.route.element as ReactElement<Record<string, unknown>>;
  return { ...props, ...match.params };
}

const inputs = { competitionNr: 4, lastLocations: ['/vote'] };
const tables: Record<string, RouteObject[]> = {
  adult: routeTable({ ...inputs, isChild: false, hasStartOrder: true }),
  child: routeTable({ ...inputs, isChild: true, hasStartOrder: true }),
  'adult too early': routeTable({ ...inputs, isChild: false, hasStartOrder: false }),
  stranger: lockedRouteTable({ isSignedIn: false, canVote: true }),
  waiting: lockedRouteTable({ isSignedIn: true, canVote: false }),
  voting: lockedRouteTable({ isSignedIn: true, canVote: true }),
};
const settings = { to: '/account/profile_select' };

test.each([
  ['adult', '/vote/start', { start: true }],
  ['adult', '/vote/37', { entryId: '37' }],
  ['adult', '/account/profile', {}],
  ['adult', '/account/Trophies', { tab: 'Trophies', lastLocations: ['/vote'] }],
  ['adult', '/artistinfo/301/3', { entryId: '301', cid: '3' }],
  ['adult', '/rezeduzi', { '*': '' }],
  [
    'adult',
    '/groups/7/chat',
    { '*': '7/chat', lastLocations: ['/vote'], guard: expect.any(Function) },
  ],
  ['adult', '/prediction', { to: '/prediction/4' }],
  ['adult', '/nowhere', null],
  ['child', '/account/avatar/hair', { ...settings, section: 'hair' }],
  ['child', '/account/Groups', { ...settings, tab: 'Groups' }],
  ['child', '/account/profile_select', {}],
  ['child', '/survey/12', { to: '/', surveyId: '12' }],
  ['child', '/prediction/4', { to: '/feed/init', cid: '4' }],
  ['child', '/artistfriends/301', { to: '/feed/init', entryId: '301' }],
  ['adult too early', '/prediction/start', { to: '/' }],
])('%s at %s', (who, path, expected) => {
  expect(shown(tables[who], path)).toEqual(expected);
});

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
