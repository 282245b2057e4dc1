/*
 * Reads the route table and the roots' sources as text, and checks that the places which
 * `placesOf` makes from the table open each route below those roots.
 */
import { readFileSync } from 'node:fs';

import { placesOf } from '../src/app/walk/places';

const TABLE = 'src/frame/routes/routeTable.tsx';

/** Screens with routes of their own, by their row in the table. */
const ROOTS: Record<string, string> = {
  '/groups/*': 'src/groups/GroupsRoot.tsx',
  '/quiz/*': 'src/quiz/QuizRoot.tsx',
  '/rezeduzi/*': 'src/cards/root/RezEduziView.tsx',
};

const routesIn = (file: string) =>
  [...readFileSync(file, 'utf8').matchAll(/\bpath(?:: '|=")([^'"]+)/g)].map(([, path]) => path);

const places = placesOf(routesIn(TABLE));

/**
 * Optional parts go first: `/a/:id?` must fit `/a` and `/a/7`, but the second step would leave
 * `/[^/]+?`, which demands a part.
 */
const patternOf = (route: string) =>
  new RegExp(
    `^${route
      .replace(/\/:\w+\?/g, '(/[^/]+)?')
      .replace(/:\w+/g, '[^/]+')
      .replace(/\/\*$/, '(/.+)?')}$`,
  );

test('every row of the table that hands paths on is known here', () => {
  const open = routesIn(TABLE).filter((route) => route.endsWith('/*'));
  expect(open.sort()).toEqual(Object.keys(ROOTS).sort());
});

test.each(Object.entries(ROOTS))('every route below %s has a place of its own', (row, file) => {
  const routes = routesIn(file)
    .filter((route) => route !== '*')
    .map((route) => row.replace('*', route.replace(/^\//, '')).replace(/\/$/, ''));
  // With no routes found, the last check would pass without testing anything.
  expect(routes.length).toBeGreaterThan(1);
  // If a path fits several routes, the first one opens.
  const opened = places.map((place) => routes.find((route) => patternOf(route).test(place)));
  expect(routes.filter((route) => !opened.includes(route))).toEqual([]);
});
