import { Router } from 'express';
import { withAddresses } from './here';
import { merge, type JsonRecord } from '../../wire/json';
import { openCall } from '../../wire/calls';
import { notFound } from '../../wire/refusal';
import type { World } from '../../world';

/** The contest's published files. */
export function staticService(world: World): Router {
  const read = (name: string): JsonRecord => {
    const file = world.files.read(name);
    if (!file) throw notFound();
    return file;
  };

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
        const ids = String(params.seasons).split(',');
        return Object.fromEntries(ids.map((id) => [id, read(`${id}/lineup`)]));
      }),
    )
    .get(
      ['/:name', '/:season/:name'],
      openCall(({ params, origin }) =>
        withAddresses(read([params.season, params.name].filter(Boolean).join('/')), origin),
      ),
    );
}

/** What is on air, with the versions that tell the app which other files are new. */
function stateFile(world: World): JsonRecord {
  const { c, n } = world.show.state();
  const version = (name: string) => world.files.version(name);
  const versions = {
    sv: version('settings'),
    lv: version(`${c?.s}/lineup`),
    rv: version(`${c?.s}/results`),
    fv: version('features'),
    pv: version('rankdata'),
    tv: version('themes'),
  };
  return { c, n, ...merge({ ...versions, ld: 0 }, world.stateExtras) };
}
