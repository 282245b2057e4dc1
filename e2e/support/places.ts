import { readFileSync } from 'node:fs';

import { placesOf } from '../../src/app/walk/places';

// Read as text, because screens can't be loaded outside the app.
const table = readFileSync('src/frame/routes/routeTable.tsx', 'utf8');

/** A path for every screen of the app. */
export const ALL_PLACES = placesOf(
  [...table.matchAll(/\bpath: '([^']+)'/g)].map(([, path]) => path),
);

/** For signing in and out. No link leads a signed-in viewer there. */
const NOT_OPENED = ['/signin', '/login', '/logout', '/intro'];

export const PLACES = ALL_PLACES.filter((path) => !NOT_OPENED.includes(path));
