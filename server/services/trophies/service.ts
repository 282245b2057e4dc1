import { Router } from 'express';
import type { Service } from '../../service';
import type { World } from '../../world';
import { profileCall } from '../palvo/profile';
import { agreedCall } from '../tavo/agreedCall';
import { metadataRoutes } from './metadata';
import { ranks } from './ranks';
import { trophyFiles } from './seed';

/** What viewers earn: ranks, trophies, and things for their avatar. */
export const trophies: Service = {
  routes: { metadata: metadataRoutes, palvo: profileRoutes },
  graphql: ranks,
  files: trophyFiles,
};

function profileRoutes(world: World): Router {
  return Router()
    .get(
      '/avatar/list',
      agreedCall(world, () => ({ categories: [] })),
    )
    .all(
      ['/users/me/avatar', '/users/me/achievements', '/users/:userId/achievements/kvintora'],
      profileCall(world, () => ({})),
    );
}
