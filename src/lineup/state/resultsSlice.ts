import { seasonChanged } from '@/core/contest/seasonSlice';
import * as v from '@/core/shapes';
import { action } from '@/core/store/actions';
import { reducerOf } from '@/core/store/reducerOf';
import type { ResultsFile } from './compactFiles';
import type { ResultRow, Teaser } from './seasonRecords';

type Versions = Record<string, number | string>;

export interface ResultsState {
  results: ResultRow[];
  teasers: Teaser[];
  /** The version of the stored results. The key is the id of their season. */
  version: Versions;
}

const initial: ResultsState = { results: [], teasers: [], version: {} };

/**
 * Stands in for the results file as long as the service has none. The store then stays as it is.
 * `oldRV` is the version that the store already has.
 */
interface NoResults {
  results: false;
  oldRV: Versions;
}

export const getResultsSuccess = action<ResultsFile | NoResults>('getResultsSuccess');

const readTeasers = (teasers: ResultsFile['teasers'] = []): Teaser[] =>
  teasers.filter(({ t }) => t === 's').map(({ l, txt }) => ({ link: l, body: txt.body }));

const stored = v.object({
  results: v.array(v.object({})),
  teasers: v.array(v.object({})),
  version: v.unknown(),
});

export const resultsReducer = reducerOf(initial, stored)
  .on(seasonChanged, () => initial)
  .on(getResultsSuccess, (state, file) => {
    const teasers = 'teasers' in file ? readTeasers(file.teasers) : [];
    // A file without results may get them later. So don't store its version: the app then loads it
    // again.
    if (!file.results) return { ...state, version: 'oldRV' in file ? file.oldRV : {} };
    return {
      ...state,
      results: file.results.map(({ eid, cid, dn, fp, nr }) => ({
        entry_id: eid,
        competition_id: cid,
        duel_number: dn,
        final_position: fp,
        number_rounds: nr,
      })),
      teasers,
      version: { [file.seasonId]: file.version },
    };
  });

declare module '@/core/store/RootState' {
  interface RootState {
    results: ResultsState;
  }
}
