import { Router } from 'express';
import sharp from 'sharp';
import { artist, ensemble, viewer } from '../../../art/portraits/acts';
import { orderPortrait } from '../../../art/portraits/orderPortrait';
import { flags } from '../../../art/served/flags';
import { logo } from '../../../art/served/logo';
import { render } from '../../../art/tools/drawing';
import type { Service } from '../../service';
import type { JsonRecord } from '../../wire/json';
import type { World } from '../../world';
import { FOR_GOOD, pictureCall, type Drawing } from '../../wire/pictureCall';
import { withHeaders } from '../../wire/contract';

/**
 * For each kind of picture of artists and hosts: its width, and the field of the line-up that has
 * its version.
 */
const kinds = {
  square: { width: 246, version: 'is' },
  rect: { width: 750, version: 'ir' },
  live: { width: 750, version: 'il' },
  card: { width: 330, version: 'ic' },
};
const SEASON_WIDTH = 600;
const ON_COVER = 5;

interface Lineup {
  season?: { seasonId: number; cover?: string; logo?: string };
  contestants?: ({ id: number } & JsonRecord)[];
  profiles?: ({ id: number } & JsonRecord)[];
}

/**
 * The pictures of artists, seasons, viewers and flags. Phones keep most of them for good, so a
 * changed picture needs a new name.
 */
export const images: Service = {
  // These two calls stand for all pictures below `/images`, also for those of other services. The
  // contract needn't check the paths: a wrong one gets a 404.
  calls: withHeaders('', {
    'GET /images/*': { query: 'c?' },
    'HEAD /images/*': { query: 'c?' },
  }),
  routes: { images: routes },
};

function routes(world: World): Router {
  const lineups = () =>
    world.files
      .names()
      .filter((name) => name.endsWith('/lineup'))
      .map((name) => world.files.read(name) as Lineup);

  const artistPicture = (name: string): Drawing => {
    const [, id, kind, version, width] = /^(\d+)_([a-z]+)-(\d+)-(\d+)\.jpg$/.exec(name) ?? [];
    if (!Object.hasOwn(kinds, kind)) return undefined;
    const framing = kind as keyof typeof kinds;
    const isKnown = lineups()
      .flatMap(({ contestants = [], profiles = [] }) => [...contestants, ...profiles])
      .some((one) => String(one.id) === id && String(one[kinds[framing].version]) === version);
    return isKnown && Number(width) === kinds[framing].width
      ? orderPortrait(artist(id, Number(version)), framing, Number(width))
      : undefined;
  };

  const seasonPicture = (name: string): Drawing => {
    const [, base, type] = /^(.+)-600\.(jpg|png)$/.exec(name) ?? [];
    const isJpeg = type === 'jpg';
    const found = lineups().find(({ season }) => base === (isJpeg ? season?.cover : season?.logo));
    if (!base || !found?.season) return undefined;
    const { seasonId } = found.season;
    if (!isJpeg) return logo(seasonId, SEASON_WIDTH);
    const all = found.contestants ?? [];
    const stars = Array.from(
      { length: Math.min(ON_COVER, all.length) },
      (_, index) => all[Math.floor((index * all.length) / ON_COVER)],
    );
    const version = Number(stars[0]?.is ?? 1);
    const ids = stars.map(({ id }) => id);
    return orderPortrait(ensemble(ids, version, (seasonId % 7) + 1), 'cover', SEASON_WIDTH);
  };

  const viewerPicture = (name: string): Drawing => {
    const userId = name.replace(/\.jpg$/, '');
    return world.viewers.find(userId) && orderPortrait(viewer(userId), 'square', 300);
  };
  /**
   * The picture of `viewerPicture` as a PNG, for random opponents in the quiz. The app knows only
   * their id, and makes the picture's address from it.
   */
  const avatar = ({ userId = '' }: Record<string, string>): Drawing => {
    const portrait = viewerPicture(`${userId}.jpg`);
    return portrait && Promise.resolve(portrait).then((jpeg) => render(sharp(jpeg), 'avatar.png'));
  };
  const call = (draw: (name: string) => Drawing) =>
    pictureCall(FOR_GOOD, ({ name }) => draw(String(name)));

  return Router()
    .get(
      '/icons/:name',
      call((name) => flags.get(name.replace(/\.png$/, ''))),
    )
    .get('/avatars/:userId.png', pictureCall('no-cache', avatar))
    .get('/viewers/:name', call(viewerPicture))
    .get(
      '/:name',
      call((name) => artistPicture(name) ?? seasonPicture(name)),
    );
}
