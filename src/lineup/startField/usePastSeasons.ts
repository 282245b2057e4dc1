import { useEffect, useState } from 'react';

import { requestOffseasonLineups } from '@/backend/http/requests';
import * as v from '@/core/shapes';
import { lineupFile, type CompactLineup } from '../state/compactFiles';
import { makeReadable, type OffSeasonLineup } from '../state/makeReadable';

export type PastSeasons = Record<number, OffSeasonLineup>;

/** A season that can't be read is left out, and so is one without competitions. */
function readAll(files: Record<string, CompactLineup>): PastSeasons {
  const seasons: PastSeasons = {};
  for (const file of Object.values(files)) {
    try {
      const season = makeReadable(file);
      if (season.competitions.length) seasons[Number(season.seasonInfo.seasonId)] = season;
    } catch {
      // The screen falls back on the running season.
    }
  }
  return seasons;
}

/** Reads past seasons, anew for each visit. Without a connection there are none, without a word. */
export function usePastSeasons(ids: number[]): { seasons: PastSeasons; isLoading: boolean } {
  const wanted = ids.join();
  const [answer, setAnswer] = useState<{ to: string; seasons: PastSeasons }>();
  useEffect(() => {
    if (!wanted) return;
    let isHere = true;
    requestOffseasonLineups(wanted.split(','), v.tableOf(lineupFile))
      .then(readAll)
      .catch(() => ({}))
      .then((seasons) => isHere && setAnswer({ to: wanted, seasons }));
    return () => {
      isHere = false;
    };
  }, [wanted]);
  return { seasons: answer?.seasons ?? {}, isLoading: !!wanted && answer?.to !== wanted };
}
