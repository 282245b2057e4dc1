/*
 * Carries out a director's orders for the cards: they set what a viewer has, steer the next fetch,
 * change the catalogue or open a trade. Each order is read and checked against rules first, and a
 * wrong part throws. Only then do the collections, the catalogue and the trades change.
 */
import { count, orNull, readOrder, record, text, truth, wrongCall } from '../../control/readOrder';
import type { Rule } from '../../control/readOrder';
import { isRecord, type JsonRecord } from '../../wire/json';
import type { World } from '../../world';
import { changeInfo, infoOf, publishArchive } from './catalogue';
import { collectionOf, setRow, type Draw } from './collections';
import type { Row } from './seed';
import { openTrade, readCopies } from './trades';

/**
 * Makes the rule for a list out of the rule for one item. An empty list passes.
 */
const listOf = ({ is, words }: Rule): Rule => ({
  is: (value) => Array.isArray(value) && value.every(is),
  words: `a list, each of which is ${words}`,
});

/**
 * The serial 0 is allowed here: `addCopy` takes it as a copy without a serial.
 */
const copy: Rule = {
  is: (value) => typeof value === 'string' && /^\d+:\d+$/.test(value),
  words: 'a card and a serial, such as "513:0"',
};
const serial: Rule = { is: (value) => count.is(value) && value !== 0, words: 'a number from 1' };

function readRow(row: unknown): Row {
  // What is left out counts as none, so `{ i: '701' }` takes away all of the viewer's copies of
  // that card.
  const { i, u = 0, sn = [] } = readOrder(row, { i: text, u: count, sn: listOf(serial) }, ['i']);
  return { i, u, sn } as Row;
}

const readDraw = (draw: unknown): Draw =>
  readOrder(draw, { cards: listOf(copy), bonusCard: copy, warning: truth });

/** Carries out `POST /control/cards`. If a part of the body is wrong, nothing is changed. */
export function directCards(world: World, body: unknown): void {
  const order = readOrder(body, {
    userId: text,
    rows: listOf(record),
    draw: record,
    transferring: truth,
    info: record,
    archive: truth,
  });
  const userId = String(order.userId ?? 'lo');
  const viewer = world.viewers.find(userId);
  if (!viewer) throw wrongCall(`There is no viewer "${userId}".`);
  const rows = ((order.rows ?? []) as unknown[]).map(readRow);
  const draw = order.draw && readDraw(order.draw);
  const infos = Object.entries((order.info ?? {}) as Record<string, JsonRecord>);
  // This check comes before the archive is published, so the cards of the archive can be changed
  // only by a later order.
  for (const [id, changes] of infos) {
    if (!infoOf(world, id)) throw wrongCall(`There is no card "${id}".`);
    if (!isRecord(changes)) throw wrongCall(`The changes of "${id}" must be a record.`);
  }

  if (order.archive) publishArchive(world);
  const collection = collectionOf(viewer);
  // A row replaces the viewer's earlier one and isn't added to it.
  for (const row of rows) setRow(world, viewer, row);
  // An empty record counts as a draw too: `draw: {}` lifts the waits for all albums and leaves the
  // choice of cards to `fetchCards`.
  if (draw) Object.assign(collection, { draw, next: {} });
  // Compared with `undefined` because `false` is an order as well.
  if (order.transferring !== undefined) collection.transferring = !!order.transferring;
  for (const [id, changes] of infos) changeInfo(world, id, changes);
}

/**
 * Carries out `POST /control/trade`, which gives somebody a card. Unlike after a real gift, the
 * giver keeps the card. Vera and Otto, who answer real gifts by themselves, don't answer this one.
 */
export function directTrade(world: World, body: unknown) {
  const {
    from,
    to,
    card,
    sn,
    amount = 1,
  } = readOrder(
    body,
    { from: orNull(text), to: text, card: text, sn: orNull(count), amount: count },
    ['to', 'card'],
  );
  const recipient = world.viewers.find(String(to));
  if (!recipient) throw wrongCall(`There is no viewer "${to}".`);
  // A serial of 0 and a missing one are both passed on as null.
  const copies = readCopies(card, sn || null, amount);
  if (!copies) throw wrongCall('"amount" must be above 0, and 1 beside a serial.');
  return { id: openTrade(world, from ? String(from) : null, recipient, copies).id };
}
