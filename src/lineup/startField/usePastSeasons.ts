/*
 * Requests the lineups of past seasons and keeps them under their season id. The answer is stored
 * with the ids it was asked for, and `isLoading` follows from comparing the two. A new value of
 * `tries` sends the request again.
 */
import { useEffect, useState } from 'react';

import { requestOffseasonLineups } from '@/backend/http/requests';
import { useAnotherTry } from '@/core/life/tries';
import * as v from '@/core/shapes';
import { whileWanted } from '@/core/values/lateAnswers';
import { lineupFile, type CompactLineup } from '../state/compactFiles';
import { makeReadable, type OffSeasonLineup } from '../state/makeReadable';

export type PastSeasons = Record<number, OffSeasonLineup>;

/**
 * One unreadable file costs only its own season, as the `try` is inside the loop. Seasons without
 * competitions are left out too.
 */
function readAll(files: Record<string, CompactLineup>): PastSeasons {
  const seasons: PastSeasons = {};
  for (const file of Object.values(files)) {
    try {
      const season = makeReadable(file);
      if (season.competitions.length) seasons[Number(season.seasonInfo.seasonId)] = season;
    } catch {
      // Leave the season out. A viewer who chooses it sees the running season instead.
    }
  }
  return seasons;
}

/** Reads past seasons each time the screen opens. */
export function usePastSeasons(ids: number[]): { seasons: PastSeasons; isLoading: boolean } {
  // A text compares by value, so a new array with the same ids doesn't start another request.
  const wanted = ids.join();
  const [answer, setAnswer] = useState<{ to: string; seasons: PastSeasons }>();
  const { tries, onFailure } = useAnotherTry();
  useEffect(() => {
    if (!wanted) return;
    const asked = requestOffseasonLineups(wanted.split(','), v.tableOf(lineupFile)).then(
      readAll,
      () => undefined,
    );
    return whileWanted(asked, (seasons) => {
      if (!seasons) onFailure();
      // A failure is stored as an empty answer, which ends the loading state.
      setAnswer({ to: wanted, seasons: seasons ?? {} });
    });
  }, [wanted, tries, onFailure]);
  return { seasons: answer?.seasons ?? {}, isLoading: !!wanted && answer?.to !== wanted };
}
