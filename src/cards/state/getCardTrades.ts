import type { Thunk } from '@/core/store/actions';

/** No cards are traded yet. */
export const getCardTrades =
  (_force = false): Thunk =>
  async () =>
    undefined;
