/*
 * Draws pictures on request, from nothing but their names. An artist's picture must match an entry
 * in a published line-up, a viewer's must belong to a known viewer, and a flag must be in the set
 * of flags. For other names the lookups give undefined.
 */
import { Router } from 'express';
import { flags } from '../pictures/flags';
import { portrait, type Framing } from '../pictures/portrait';
import type { JsonRecord } from '../wire/json';
import type { World } from '../world';
import { pictureCall } from './pictureCall';

const widths: Record<Framing, number> = { square: 246, rect: 750, live: 750, card: 330 };

/** Where the line-up keeps the version of each kind of picture. */
const versions: Record<Framing, string> = { square: 'is', rect: 'ir', live: 'il', card: 'ic' };

/** Pictures whose names change with their content: artists, viewers and flags. */
export function imagesService(world: World): Router {
  // Gathers artists and hosts from the line-ups of all seasons; either list may be absent from a
  // file.
  const people = () =>
    world.files
      .names()
      .filter((name) => name.endsWith('/lineup'))
      .flatMap((name) => {
        const { contestants, profiles } = world.files.read(name) as Record<string, JsonRecord[]>;
        return [...(contestants ?? []), ...(profiles ?? [])];
      });

  const artist = (name: string): string | undefined => {
    // "12_square-3-246.jpg" gives id 12, kind square, version 3 and width 246. It is known if
    // somebody with id 12 has 3 in the field `is`.
    const [, id, kind, version, width] = /^(\d+)_([a-z]+)-(\d+)-(\d+)\.jpg$/.exec(name) ?? [];
    const framing = kind as Framing;
    // Also ends the names that don't fit the pattern, since their `kind` is undefined.
    if (!Object.hasOwn(widths, framing) || widths[framing] !== Number(width)) return undefined;
    const isKnown = people().some(
      (one) => String(one.id) === id && String(one[versions[framing]]) === version,
    );
    return isKnown ? portrait(`${id}-${version}`, framing, widths[framing]) : undefined;
  };
  const viewer = (name: string): string | undefined => {
    const userId = name.replace(/\.jpg$/, '');
    return world.viewers.find(userId) && portrait(`viewer/${userId}`, 'square', 300);
  };
  // Clients may keep a picture for a year without asking again, so changed content needs a new
  // name.
  const call = (svgOf: (name: string) => string | undefined) =>
    pictureCall('public, max-age=31536000, immutable', ({ name }) => svgOf(String(name)));

  return Router()
    .get(
      '/icons/:name',
      call((name) => flags.get(name.replace(/\.png$/, ''))),
    )
    .get('/viewers/:name', call(viewer))
    .get('/:name', call(artist));
}
