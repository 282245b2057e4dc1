/*
 * Describes a notice and builds the actions that add one or clear them all. The functions only
 * return plain objects, so nothing happens until a caller dispatches them.
 */
import { DEFAULTS } from '@/core/defaults';
import { rnd } from '@/core/numbers';

export interface Notice {
  id: number;
  type: string;
  mess: string;
  canDissmiss?: boolean;
  /** Seconds. */
  timed?: number | false;
  link?: string;
  prio?: number;
  /**
   * Set by `addRank`, which uses 0 if its caller gives no rank.
   */
  rank?: number;
}

/** Tells of a new rank. */
export const addRank = ({ rank = 0 }: { rank?: number }) => ({
  type: 'addNotice',
  data: {
    id: rnd(0, 7887),
    canDissmiss: true,
    type: 'rank',
    rank,
    mess: 'rank',
    timed: DEFAULTS.timed.noticeDel10,
    link: 'app://account/rewards/true',
    prio: 2,
  } satisfies Notice,
});

export const clearAllNotices = () => ({ type: 'clearAllNotices' });
