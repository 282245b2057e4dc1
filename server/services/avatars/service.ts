/*
 * Lets viewers dress an avatar and serves the pictures of it. Saving an outfit checks the choices,
 * stores them under a random name and gives the viewer a picture address that stays the same. That
 * address redirects to the random name, and the picture is drawn from the choices stored there. A
 * new outfit thus gets a new final address, which is why the pictures themselves can be cached for
 * good.
 */
import { randomUUID } from 'node:crypto';
import { Router } from 'express';
import { avatarPicture } from '../../../art/avatar/avatarPicture';
import type { Viewer } from '../../contest/viewers';
import type { Service } from '../../service';
import { viewerCall } from '../../wire/calls';
import { isRecord } from '../../wire/json';
import { FOR_GOOD, pictureCall } from '../../wire/pictureCall';
import { notFound, Refusal } from '../../wire/refusal';
import { records, viewerRecords, type World } from '../../world';
import { profileCall } from '../palvo/profile';
import { termsAcceptedCall } from '../tavo/termsAcceptedCall';
import { givePoints } from '../trophies/ranks';
import { unlockedItems } from '../trophies/won';
import { itemIn, layersOf, outfitsAtStart, wardrobe, type Choices } from './wardrobe';
import { calls } from './contract';

const WIDTH = 300;
const LARGE_WIDTH = 900;

interface Dresser {
  choices: Choices;
  /** The name of the picture that shows the latest saved outfit. */
  outfit?: string;
  hasGotPoints: boolean;
}

/**
 * Starting choices come without an `outfit`, so such a viewer keeps their portrait until they
 * save.
 */
const dresser = viewerRecords('dressers', ({ userId }): Dresser => ({
  choices: outfitsAtStart[userId] ?? {},
  hasGotPoints: false,
}));
/** Every outfit that was saved, by the name of its picture. */
const savedOutfits = records('outfits', () => new Map<string, Choices>());

/** What viewers can dress their avatar in, and the profile pictures made from it. */
export const avatars: Service = {
  calls,
  routes: { palvo: profileRoutes, images: pictureRoutes, account: pointRoutes },
};

/**
 * `drawings` hold functions, so they are replaced by plain `assets`. A drawing without its own `z`
 * gets an undefined `z-index`, which JSON leaves out.
 */
const partList = () => ({
  categories: wardrobe.map(({ id, name, z, items }) => ({
    id,
    name,
    'z-index': z,
    items: items.map(({ drawings, ...item }) => ({
      ...item,
      assets: drawings.map((one) => ({ asset: `images/avatar/${one.name}`, 'z-index': one.z })),
    })),
  })),
});

/**
 * Builds a new record with just `item` and `variant`, and refuses the whole outfit if one choice
 * is wrong. The item must belong to its category: hat 201 is refused, because 201 is a haircut.
 * Categories that aren't given stay out of the result.
 */
function readChoices(viewer: Viewer, given: unknown): Choices {
  const refusal = new Refusal(400, 'INVALID_INPUT');
  if (!isRecord(given)) throw refusal;
  const choices = Object.entries(given).map(([category, choice]) => {
    if (!isRecord(choice) || typeof choice.variant !== 'string') throw refusal;
    const item = itemIn(category, choice.item);
    if (!item || (item.unlockable && !unlockedItems(viewer).includes(item.id))) throw refusal;
    return [category, { item: item.id, variant: choice.variant }];
  });
  return Object.fromEntries(choices);
}

function profileRoutes(world: World): Router {
  return Router()
    .get('/avatar/list', termsAcceptedCall(world, partList))
    .get(
      '/users/me/avatar',
      profileCall(world, (viewer) => dresser(viewer).choices),
    )
    .post(
      '/users/me/avatar',
      profileCall(world, (viewer, { body, origin }) => {
        // Comes before the writes, so a refused outfit leaves the old one in place.
        const choices = readChoices(viewer, body.choices);
        const name = randomUUID();
        Object.assign(dresser(viewer), { choices, outfit: name });
        // Earlier outfits stay in the map, so their addresses still lead to a picture.
        savedOutfits(world).set(name, choices);
        // This address is the same for every outfit. It leads to the newest picture.
        viewer.picture = `images/avatars/${encodeURIComponent(viewer.userId)}.png`;
        return { url: `${origin}/${viewer.picture}` };
      }),
    );
}

function pictureRoutes(world: World): Router {
  const drawings = wardrobe.flatMap(({ items }) => items.flatMap((item) => item.drawings));
  return Router()
    .get('/avatar/:name', async ({ params }, response) => {
      const drawing = drawings.find(({ name }) => name === params.name);
      if (!drawing) throw notFound();
      const svg = await drawing.svg();
      // The app stores the drawing as a file of its own, so no cache needs to keep it.
      response.set('Cache-Control', 'no-store').type('svg').send(svg);
    })
    .get('/avatars/:name.png', ({ params }, response, next) => {
      // "lo_large" gives "lo" and "_large", and "lo" gives "lo" and "". The first group is lazy,
      // as it would otherwise swallow the suffix.
      const [, userId, large = ''] = /^(.+?)(_large)?$/.exec(params.name)!;
      const viewer = world.viewers.find(userId);
      const outfit = viewer && dresser(viewer).outfit;
      // Until a viewer has saved an outfit, the service `images` answers with their portrait.
      if (!outfit) return next();
      // The target changes with each saved outfit, so clients must ask again before they reuse
      // this redirect.
      response.set('Cache-Control', 'no-cache').redirect(`/images/outfits/${outfit}${large}.png`);
    })
    .get(
      '/outfits/:name',
      pictureCall(FOR_GOOD, ({ name }) => {
        // Splits off `_large` in the same way. A name that doesn't fit leaves `saved` undefined,
        // so no choices are found and nothing is drawn.
        const [, saved, large] = /^([\w-]+?)(_large)?\.png$/.exec(name) ?? [];
        const choices = savedOutfits(world).get(saved);
        const width = large ? LARGE_WIDTH : WIDTH;
        return choices && layersOf(choices).then((layers) => avatarPicture(layers, width));
      }),
    );
}

function pointRoutes(world: World): Router {
  return Router().get(
    '/rank/avatar',
    viewerCall(world, (viewer) => {
      // The flag is set after the points are given. If giving them throws, the next call can try
      // again, and once it is set, further calls give none.
      if (!dresser(viewer).hasGotPoints) givePoints(world, viewer);
      dresser(viewer).hasGotPoints = true;
    }),
  );
}
