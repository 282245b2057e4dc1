/*
 * Binds the parts of the card game to their addresses: calls by viewers, public files, pictures
 * and the director's orders. The handlers check the shape of a request and throw a refusal if it
 * is wrong, then leave the work to the collections, the trades and the catalogue. What those keep
 * belongs to the world that is passed through.
 */
import { Router } from 'express';
import type { Service } from '../../service';
import { openCall, viewerCall, type Call } from '../../wire/calls';
import { isRecord } from '../../wire/json';
import { FOR_GOOD, pictureCall } from '../../wire/pictureCall';
import { invalidRequest, notFound } from '../../wire/refusal';
import type { World } from '../../world';
import { withAddresses } from '../../wire/here';
import { answerGift } from './answerGift';
import { cardFile, cardIdsOf, infoOf, publishedAlbum } from './catalogue';
import { collectionOf, copiesIn, fetchCards, heldRows } from './collections';
import { directCards, directTrade } from './directCards';
import { cardPicture } from './pictures';
import { acceptTrades, denyTrades, exchange, recycle, sendGift, waitingTrades } from './trades';
import { calls } from './contract';

/** The collectible cards: a public catalogue, and what each viewer has. */
export const cards: Service = {
  calls,
  routes: { cards: routes, cardfiles: publicFiles, images: pictures },
  // Counts different cards, however many copies there are of each.
  statistics: (_, viewer) => ({ cards: heldRows(viewer).length }),
  orders: { cards: directCards, trade: directTrade },
};

/**
 * Looks among the published albums only, so an album of the archive is refused until a director
 * publishes it.
 */
function askedAlbum(world: World, { body }: Call) {
  const album = publishedAlbum(world, body.album);
  if (!album) throw notFound();
  return album;
}

function cardIdIn(item: unknown): string {
  if (!isRecord(item) || item.cardId === undefined) throw invalidRequest();
  return String(item.cardId);
}

/**
 * A missing list is refused just like one with an item that isn't a record, because `every` is
 * then never called and gives `undefined`. An empty list passes.
 */
function tradeIdsIn({ list }: Call): string[] {
  if (!list?.every(isRecord)) throw invalidRequest();
  return list.map(({ tradeId }) => String(tradeId));
}

/** The calls with which viewers give away, trade, exchange and recycle their cards. */
function moves(world: World): Router {
  // `/exchange` reads the raw text, since its body is the bare card id, while `/recycle` reads a
  // record.
  return Router()
    .post(
      '/send',
      viewerCall(world, (viewer, { body }) => {
        // This has to come first: a gift that is refused throws here, so no answer to it gets
        // scheduled.
        const trade = sendGift(world, viewer, body);
        answerGift(world, viewer, trade);
        // Read after the gift has left. If that was the last copy, the list is empty.
        return { data: heldRows(viewer, [trade.card]) };
      }),
    )
    .get(
      '/checktrade',
      viewerCall(world, (viewer) => ({ data: waitingTrades(world, viewer) })),
    )
    .post(
      '/accepttrade',
      viewerCall(world, (viewer, call) => ({
        data: acceptTrades(world, viewer, tradeIdsIn(call)),
      })),
    )
    .post(
      '/denytrade',
      viewerCall(world, (viewer, call) => denyTrades(world, viewer, tradeIdsIn(call))),
    )
    .post(
      '/exchange',
      viewerCall(world, (viewer, { text }) => ({
        data: { updatedCard: exchange(world, viewer, text) },
      })),
    )
    .post(
      '/recycle',
      viewerCall(world, (viewer, { body }) => ({
        data: { updatedCard: recycle(world, viewer, body) },
      })),
    );
}

function routes(world: World): Router {
  return Router()
    .use(moves(world))
    .post(
      '/usercardscount',
      viewerCall(world, (viewer) => {
        const { transferring, streak } = collectionOf(viewer);
        // `c` counts copies of both kinds: 3 without a serial and the serials 12 and 40 make 5.
        const cards = heldRows(viewer).map((row) => ({ ...row, c: copiesIn(row) }));
        return { transferring, streak, data: { cards } };
      }),
    )
    .post(
      '/get',
      viewerCall(world, (viewer, call) => ({
        data: fetchCards(world, viewer, askedAlbum(world, call)),
      })),
    )
    .post(
      '/info',
      viewerCall(world, (_, { list, origin }) => {
        if (!list) throw invalidRequest();
        // An unknown id gives an empty list, which `flatMap` drops, so the answer can be shorter
        // than the question. The pictures' addresses begin with `HERE`, hence the call's origin.
        return withAddresses({ data: list.flatMap((id) => infoOf(world, id) ?? []) }, origin);
      }),
    )
    .post(
      '/userselectedcards',
      viewerCall(world, (viewer, call) => {
        // A list of cards goes before an album. Only a missing list leads to the album, while an
        // empty one asks for no cards.
        const ids = call.list?.map(cardIdIn) ?? cardIdsOf(askedAlbum(world, call));
        return { data: heldRows(viewer, ids) };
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
      // "albums.dev.json" becomes "albums", the form of name that `cardFile` knows.
      const file = cardFile(world, /^(.+)\.dev\.json$/.exec(params.name)?.[1] ?? '');
      if (!file) throw notFound();
      return withAddresses(file, origin);
    }),
  );
}

/**
 * Takes no world, because pictures are drawn from the seed alone. Those of the archive can be had
 * before it is published.
 */
function pictures(): Router {
  return Router().get(
    '/cards/:name',
    pictureCall(FOR_GOOD, ({ name }) => cardPicture(name)),
  );
}
