import { Router } from 'express';
import type { Service } from '../../service';
import { openCall, viewerCall, type Call } from '../../wire/calls';
import { isRecord } from '../../wire/json';
import { pictureCall } from '../../wire/pictureCall';
import { invalidRequest, notFound } from '../../wire/refusal';
import type { World } from '../../world';
import { withAddresses } from '../../wire/here';
import { cardFile, cardIdsOf, findAlbum, infoOf } from './catalogue';
import { collectionOf, copiesIn, fetchCards, heldRows, rowOf } from './collections';
import { directCards } from './directCards';
import { cardPicture } from './pictures';

/** The collectible cards: a public catalogue, and what each viewer holds of it. */
export const cards: Service = {
  routes: { cards: calls, cardfiles: publicFiles, images: pictures },
  statistics: (_, viewer) => ({ cards: heldRows(viewer).length }),
  orders: { cards: directCards },
};

function askedAlbum({ body }: Call) {
  const album = findAlbum(body.album);
  if (!album) throw notFound();
  return album;
}

function cardIdIn(item: unknown): string {
  if (!isRecord(item) || item.cardId === undefined) throw invalidRequest();
  return String(item.cardId);
}

function calls(world: World): Router {
  return Router()
    .post(
      '/usercardscount',
      viewerCall(world, (viewer) => {
        const { transferring, streak, rows } = collectionOf(viewer);
        const counts = [...rows.values()].map((row) => ({ i: row.i, u: row.u, c: copiesIn(row) }));
        return { transferring, streak, data: { cards: counts } };
      }),
    )
    .post(
      '/get',
      viewerCall(world, (viewer, call) => ({ data: fetchCards(world, viewer, askedAlbum(call)) })),
    )
    .post(
      '/info',
      viewerCall(world, (_, { list, origin }) => {
        if (!list) throw invalidRequest();
        return withAddresses({ data: list.flatMap((id) => infoOf(world, id) ?? []) }, origin);
      }),
    )
    .post(
      '/userselectedcards',
      viewerCall(world, (viewer, call) => {
        const ids = call.list?.map(cardIdIn) ?? cardIdsOf(askedAlbum(call));
        return { data: ids.map((id) => rowOf(viewer, id)) };
      }),
    )
    .post(
      '/user',
      viewerCall(world, (viewer) => ({ data: heldRows(viewer) })),
    );
}

function publicFiles(world: World): Router {
  return Router().get(
    '/:name',
    openCall(({ params, origin }) => {
      const file = cardFile(world, /^(.+)\.dev\.json$/.exec(params.name)?.[1] ?? '');
      if (!file) throw notFound();
      return withAddresses(file, origin);
    }),
  );
}

function pictures(): Router {
  return Router().get(
    '/cards/:name',
    pictureCall('public, max-age=31536000, immutable', ({ name }) => cardPicture(name)),
  );
}
