import { readFileSync } from 'node:fs';

import { placesOf } from '../../src/app/walk/places';

// The table is read as a text, since its screens can't be loaded outside the app.
const table = readFileSync('src/frame/routes/routeTable.tsx', 'utf8');

/** A path for every screen of the app. */
export const ALL_PLACES = placesOf(
  [...table.matchAll(/\bpath: '([^']+)'/g)].map(([, path]) => path),
);

/** They belong to signing in and out, which no link opens for a signed-in viewer. */
const NOT_OPENED = ['/signin', '/login', '/logout', '/intro'];

/** Where a signed-in viewer can be. */
export const PLACES = ALL_PLACES.filter((path) => !NOT_OPENED.includes(path));
