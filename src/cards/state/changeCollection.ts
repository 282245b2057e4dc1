import { readCopy, type Collection, type Gift, type UserCardRow } from './records';

/**
 * If a row has no serial numbers, the known ones are forgotten: another device may have given those
 * copies away.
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
 * The counts come without serial numbers, so the known numbers stay. All cards of the viewer are
 * counted, so a card without a count is gone.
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

/** Without `before`, the app can't tell which cards are new, so it marks none. */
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

/** `total` stays as it is until the service tells the new one. */
export function withoutGift(collection: Collection, { card, sn, amount }: Gift): Collection {
  const { [card]: held, ...others } = collection;
  if (!held) return collection;
  const left = sn
    ? { ...held, sn: held.sn?.filter((serial) => serial !== sn) }
    : { ...held, unNumbered: held.unNumbered - amount };
  return left.unNumbered > 0 || left.sn?.length ? { ...others, [card]: left } : others;
}
