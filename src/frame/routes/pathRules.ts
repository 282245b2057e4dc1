import { matchPath, matchRoutes } from 'react-router';

import { routeTable } from './routeTable';

/** What is read here is the same for every viewer. */
const table = routeTable({ isChild: false, hasStartOrder: true, lastLocations: [] });

const matchAt = (path: string) => matchRoutes(table, path)?.at(-1);

/** Whether a path has the whole screen to itself, without the navigation bar. */
export function avoidLocations({ pathname }: { pathname: string }): boolean {
  const match = matchAt(pathname);
  const withoutBar = match?.route.withoutBar ?? [];
  return (
    withoutBar === true || withoutBar.some((below) => matchPath(below, `/${match?.params['*']}`))
  );
}

/** Whether a path needs a guardian's approval. So does each row that doesn't say otherwise. */
export const isClosed = (isChild: boolean, path: string): boolean =>
  isChild && !matchAt(path)?.route.openToChildren;
