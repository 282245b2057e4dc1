/** Example values for route parameters. All others are "1". */
const EXAMPLES: Record<string, string | undefined> = {
  entryId: '301',
  cid: '3',
  seasonId: '4',
  profileId: 'vera',
  userId: 'vera',
  surveyId: '12',
};

/**
 * Paths that can't be made from the route table: those below a route that ends in "/*", and those
 * with a value that makes a screen look different.
 */
const MORE: string[] = [
  '/account/Groups',
  '/groups/create',
  '/groups/templates',
  '/groups/details',
  '/groups/addmembers',
  '/groups/soffan',
  '/groups/soffan/settings',
  '/offseason_artistinfo/301/3',
  '/rezeduzi/7/grid',
  '/rezeduzi/7/grid/701/12',
  '/rezeduzi/7/card/701/12',
  '/rezeduzi/7/card/702/0',
  '/rezeduzi/7/cardshare/701/0',
  '/quiz/initrandom',
  '/quiz/initfriend/signe',
  '/quiz/game/q1',
  '/quiz/game/q2',
  '/quiz/result/q2',
  '/quiz/result/q4/true',
];

/**
 * Tests open these pages one after the other. Then the back button must lead back through all of
 * them.
 */
export const TEN_PAGES = [
  '/gamestate',
  '/artistinfo/301/3',
  '/vote/start',
  '/prediction/start',
  '/account',
  '/account/profile_select',
  '/account/profile',
  '/quiz',
  '/rezeduzi',
  '/faq',
];

/** The paths of a route, without and with its optional parts. */
function pathsOf(route: string): string[] {
  const filled = (pattern: string) =>
    pattern.replace(/\/\*$/, '').replace(/:(\w+)\??/g, (_, name) => EXAMPLES[name] ?? '1');
  return [filled(route.replace(/\/:\w+\?/g, '')), filled(route)];
}

export const placesOf = (routes: string[]) => [...new Set([...routes.flatMap(pathsOf), ...MORE])];
