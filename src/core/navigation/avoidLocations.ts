const WITHOUT_BAR = [
  'login',
  '/minor',
  '/intro',
  '/survey',
  '/groups/chat',
  '/account/profile',
  '/account/theme',
  '/account/avatar',
  '/quiz/game/',
  '/groups/create',
  '/groups/templates',
  '/groups/details',
  '/groups/addmembers',
  '/faq',
  '/seasonschange',
];

/** Whether a route has the whole screen to itself, without the navigation bar. */
export const avoidLocations = ({ pathname }: { pathname: string }): boolean =>
  pathname === '/' ||
  (pathname.includes('/groups/') && pathname.includes('/settings')) ||
  WITHOUT_BAR.some((part) => pathname.includes(part));
