import { GOLD_PRICE } from '../../../src/core/contest/rules';
import { mayMeet, type Viewer } from '../../contest/viewers';
import { count } from '../../control/readOrder';
import type { JsonRecord } from '../../wire/json';
import { invalidRequest, Refusal } from '../../wire/refusal';
import { records, type World } from '../../world';
import { announce } from '../announcements/announce';
import { heldRows, newSerial, rowOf, setRow } from './collections';
import type { Row } from './seed';

/** Copies of one card: a single one with a serial number, or some without one (`sn` is 0). */
export interface Copies {
  card: string;
  sn: number;
  amount: number;
}

/** While a trade waits, its copies are in nobody's collection. */
export interface Trade extends Copies {
  id: string;
  from: string | null;
  to: string;
  wasDenied: boolean;
  state: 'waiting' | 'accepted' | 'returned';
}

/**
 * The trades by id, the oldest first. Answered trades stay, because `acceptTrades` refuses a second
 * answer to them, and `openTrade` counts all trades to make a new id.
 */
const tradesIn = records('trades', () => new Map<string, Trade>());

const isPositive = (value: unknown): value is number => count.is(value) && value !== 0;

/** The copies that a call names. `undefined` if they can't exist. */
export function readCopies(card: unknown, sn: unknown, amount: unknown): Copies | undefined {
  if (typeof card !== 'string' || !isPositive(amount)) return undefined;
  if (sn === null || sn === undefined) return { card, sn: 0, amount };
  return isPositive(sn) && amount === 1 ? { card, sn, amount } : undefined;
}

function give(world: World, viewer: Viewer, { card, sn, amount }: Copies): void {
  const row = rowOf(viewer, card);
  setRow(world, viewer, sn ? { ...row, sn: [...row.sn, sn] } : { ...row, u: row.u + amount });
}

function take(world: World, viewer: Viewer, { card, sn, amount }: Copies): void {
  const row = rowOf(viewer, card);
  if (sn ? !row.sn.includes(sn) : row.u < amount) throw new Refusal(400, 'NOT_ENOUGH_CARDS');
  const left = sn ? { sn: row.sn.filter((serial) => serial !== sn) } : { u: row.u - amount };
  setRow(world, viewer, { ...row, ...left });
}

export function openTrade(
  world: World,
  from: string | null,
  to: Viewer,
  { card, sn, amount }: Copies,
  wasDenied = false,
): Trade {
  const trades = tradesIn(world);
  const id = `t${trades.size + 1}`;
  const trade: Trade = { id, from, to: to.userId, card, sn, amount, wasDenied, state: 'waiting' };
  trades.set(id, trade);
  announce(world, to, 'CARD_TRADE');
  return trade;
}

export function sendGift(world: World, giver: Viewer, body: JsonRecord): Trade {
  const copies = readCopies(body.card, body.sn, body.amount);
  if (!copies) throw invalidRequest();
  const friend = world.viewers.find(String(body.recipient));
  if (!friend || !world.viewers.areFriends(giver, friend.userId))
    throw new Refusal(400, 'NOT_FRIENDS');
  take(world, giver, copies);
  return openTrade(world, giver.userId, friend, copies);
}

/**
 * Whether the viewer may see and answer a trade. A trade with a child waits until the child's
 * guardian has agreed.
 */
function isFor(world: World, viewer: Viewer, { from, to }: Trade): boolean {
  const giver = from ? world.viewers.find(from) : undefined;
  return to === viewer.userId && (!giver || mayMeet(viewer, giver));
}

export const waitingTrades = (world: World, viewer: Viewer) =>
  [...tradesIn(world).values()]
    .filter((trade) => trade.state === 'waiting' && isFor(world, viewer, trade))
    .map(({ id, card, sn, from, wasDenied, amount }) => ({
      id,
      cardId: `${card}:${sn}`,
      ...(from && { senderUserId: from }),
      wasDenied,
      amount,
    }));

const ownTrades = (world: World, viewer: Viewer, ids: string[]) =>
  ids.flatMap((id) => tradesIn(world).get(id) ?? []).filter((trade) => isFor(world, viewer, trade));

export function acceptTrades(world: World, viewer: Viewer, ids: string[]): Row[] {
  const trades = ownTrades(world, viewer, [...new Set(ids)]);
  if (trades.some(({ state }) => state !== 'waiting')) throw new Refusal(400, 'TRADE_IS_OVER');
  for (const trade of trades) {
    give(world, viewer, trade);
    trade.state = 'accepted';
  }
  return heldRows(viewer, [...new Set(trades.map(({ card }) => card))]);
}

/**
 * Sends cards back to their giver. A trade without a giver, or one that was sent back before, goes
 * on waiting.
 */
export function denyTrades(world: World, viewer: Viewer, ids: string[]): void {
  for (const trade of ownTrades(world, viewer, ids)) {
    const giver = trade.from && world.viewers.find(trade.from);
    if (!giver || trade.wasDenied || trade.state !== 'waiting') continue;
    trade.state = 'returned';
    openTrade(world, viewer.userId, giver, trade, true);
  }
}

export function exchange(world: World, viewer: Viewer, card: string | undefined): Row {
  if (!card) throw invalidRequest();
  take(world, viewer, { card, sn: 0, amount: GOLD_PRICE });
  give(world, viewer, { card, sn: newSerial(world, card), amount: 1 });
  return rowOf(viewer, card);
}

export function recycle(world: World, viewer: Viewer, { cardId, amount }: JsonRecord): Row {
  const copies = readCopies(cardId, null, amount);
  if (!copies) throw invalidRequest();
  take(world, viewer, copies);
  return rowOf(viewer, copies.card);
}
