import type { Thunk } from '@/core/actions';

/** No cards are traded yet. */
export const getCardTrades =
  (_force = false): Thunk =>
  async () =>
    undefined;
