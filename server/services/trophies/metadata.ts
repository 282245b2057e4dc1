import { Router } from 'express';
import { openCall } from '../../wire/calls';
import { notFound } from '../../wire/refusal';
import type { World } from '../../world';

/**
 * The trophy rules. `set.json` tells their version, and the rules are in a file with this version
 * in its name.
 */
export function metadataRoutes(world: World): Router {
  const version = () => world.files.version('metadata');

  return Router()
    .get(
      '/set.json',
      openCall(() => ({ v: version() })),
    )
    .get(
      '/:file',
      openCall(({ params }) => {
        if (params.file !== `set_settings_${version()}.json`) throw notFound();
        return world.files.read('metadata');
      }),
    );
}
