/*
 * Lays out a past season, either as a grid of artists or as rows by competition, depending on
 * whether its settings have a start order. The season's data comes from the prop, not from the
 * store.
 */
import { useMemo } from 'react';

import type { Approach } from './approach';
import { ArtistGrid, gridColumns } from './rows/ArtistGrid';
import { gridRows, oncePerArtist } from './gridRows';
import { CompetitionRows } from './rows/CompetitionRows';
import type { OffSeasonLineup } from '../state/makeReadable';

interface Props {
  season: OffSeasonLineup;
  approach: Approach;
  scrollPos: () => number;
}

export function PastSeasonRows({ season, approach, scrollPos }: Props) {
  const { seasonInfo, competitions, entries } = season;
  const { seasonId, settings } = seasonInfo;
  const place = useMemo(
    () => ({ seasonId, scrollPos, pastSeason: season }),
    [season, seasonId, scrollPos],
  );
  const rows = useMemo(() => {
    const all = competitions.flatMap((competition) => competition.entries);
    // `entries` gives the order and the competitions give the details. An entry that no
    // competition has becomes [], which `flatMap` drops.
    const inFileOrder = entries.flatMap(
      ({ entry_id }) => all.find((entry) => entry.entry_id === entry_id) ?? [],
    );
    // An artist with entries in two competitions appears once, at the earlier one.
    return gridRows(oncePerArtist(inFileOrder), gridColumns);
  }, [competitions, entries]);

  if (!settings.startOrder) return <ArtistGrid rows={rows} place={place} approach={approach} />;
  return (
    <CompetitionRows
      competitions={competitions}
      hasHeadline={competitions.length > 2}
      place={place}
      includeCountry={!!settings.includeCountry}
      approach={approach}
    />
  );
}
