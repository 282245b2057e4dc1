import { matchPath } from 'react-router';

import { viewerIsMinor } from '@/backend/user/isMinor';
import type { RootState } from '@/core/store/RootState';

/**
 * Where a child may go before a guardian has agreed: nobody else can be met there. Every other path
 * is closed, and so is a new one until it is added here.
 */
const OPEN_TO_CHILDREN = [
  '/',
  '/goDefault',
  '/signin',
  '/login',
  '/logout',
  '/intro',
  '/limbo',
  '/lockdown',
  '/seasonschange',
  '/feed',
  '/feed/init',
  '/vote/*',
  '/gamestate/*',
  '/artistinfo/*',
  '/offseason_artistinfo/*',
  '/profile/*',
  '/account',
  '/account/profile_select',
  '/faq/*',
];

/** Whether the viewer needs a guardian's approval for a path. */
export const isClosed = (state: Pick<RootState, 'user'>, path: string): boolean =>
  viewerIsMinor(state) && !OPEN_TO_CHILDREN.some((pattern) => matchPath(pattern, path));
