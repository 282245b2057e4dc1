import { readCopy, type Collection, type Gift, type UserCardRow } from './records';

/**
 * A row has everything about its card. If it lists no serial numbers, the viewer has none any more:
 * the last one may have been given away on another device.
 */
export function withRows(collection: Collection, rows: UserCardRow[]): Collection {
  const changed = { ...collection };
  for (const { u = 0, sn = [], ...rest } of rows) {
    const total = u + sn.length;
    if (total) changed[rest.i] = { ...changed[rest.i], ...rest, sn, unNumbered: u, total };
    else delete changed[rest.i];
  }
  return changed;
}

/**
 * Counts have no serial numbers, so the known ones stay. They name all cards that the viewer has,
 * so any other card is gone.
 */
export function withCounts(collection: Collection, rows: UserCardRow[]): Collection {
  const isSame =
    rows.length === Object.keys(collection).length &&
    rows.every(
      ({ i, u = 0, c = 0 }) => collection[i]?.unNumbered === u && collection[i].total === c,
    );
  if (isSame) return collection;
  return Object.fromEntries(
    rows.map(({ i, u = 0, c = 0 }) => [i, { ...collection[i], i, unNumbered: u, total: c }]),
  );
}

/**
 * Adds copies that were just fetched. If nobody knows what the viewer had before, no card is called
 * new.
 */
export function withFetched(
  before: Collection | undefined,
  copies: string[],
  bonusCard: string | false,
) {
  const changed = { ...before };
  for (const { id, sn } of copies.map(readCopy)) {
    const isNew = !!before && !(id in before);
    const marks = { isNew, isBonus: !!bonusCard && readCopy(bonusCard).id === id };
    const held = changed[id] ?? { i: id, id, total: 0, unNumbered: 0, ...(sn > 0 && { sn: [] }) };
    // If the serial numbers of a card aren't known, don't start a list with this one: it would look
    // complete.
    const added =
      sn > 0
        ? held.sn && { sn: [...held.sn, sn].sort((a, b) => a - b) }
        : { unNumbered: (held.unNumbered ?? 0) + 1 };
    changed[id] = { ...held, ...marks, ...added, total: held.total + 1 };
  }
  return changed;
}

/**
 * Takes the copies out, but leaves `total` as it is: the service's new row follows at once, and has
 * the right one.
 */
export function withoutGift(collection: Collection, { card, sn, amount }: Gift): Collection {
  const { [card]: held, ...others } = collection;
  if (!held) return collection;
  const left = sn
    ? { ...held, sn: held.sn?.filter((serial) => serial !== sn) }
    : { ...held, unNumbered: held.unNumbered - amount };
  return left.unNumbered > 0 || left.sn?.length ? { ...others, [card]: left } : others;
}
