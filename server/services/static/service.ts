/*
 * Answers the calls under `/static` from the files in `world.files`, apart from the state, which
 * `stateFile` puts together at each call. A missing file ends a call as not found, except on the
 * general route, which passes it on. A director's orders go to `directState` and `directFile`.
 */
import { Router } from 'express';
import type { Service } from '../../service';
import type { JsonRecord } from '../../wire/json';
import { openCall } from '../../wire/calls';
import { notFound } from '../../wire/refusal';
import type { World } from '../../world';
import { seededFiles } from './files';
import { withAddresses } from '../../wire/here';
import { directFile, directState, stateFile } from './state';
import { calls } from './contract';

/** The contest's published files. */
export const staticFiles: Service = {
  calls,
  routes: { static: routes },
  files: seededFiles,
  orders: { state: directState, file: directFile },
};

function routes(world: World): Router {
  const read = (name: string): JsonRecord => {
    const file = world.files.read(name);
    if (!file) throw notFound();
    return file;
  };

  // The general route comes last. `/:name` would also match `/state`, and `/:season/:name` would
  // match the combined and off-season paths.
  return Router()
    .get(
      '/state',
      openCall(() => stateFile(world)),
    )
    .get(
      '/:season/combined',
      openCall(({ params }) => ({
        lineup: read(`${params.season}/lineup`),
        current: read(`${params.season}/results`),
      })),
    )
    .get(
      '/offseason/:seasons',
      openCall(({ params }) => {
        // `46,47` gives an answer with the keys `46` and `47`. A single unknown id fails the whole
        // call, since `read` throws.
        const ids = String(params.seasons).split(',');
        return Object.fromEntries(ids.map((id) => [id, read(`${id}/lineup`)]));
      }),
    )
    .get(
      ['/:name', '/:season/:name'],
      // If there is no such file, pass the call on: another service may answer it.
      ({ params }, _, next) => next(world.files.read(nameOf(params)) ? undefined : 'route'),
      openCall(({ params, origin }) => withAddresses(read(nameOf(params)), origin)),
    );
}

/**
 * Without a season, `filter` drops the empty part, so `/settings` gives `settings` and not
 * `/settings`.
 */
const nameOf = ({ season, name }: JsonRecord) => [season, name].filter(Boolean).join('/');
