import type { ContestState } from '@/core/contest/contestState';
import type { Nothing, Competition, Entry, Season } from './seasonRecords';

/** An entry with its state in the broadcast. */
export interface EntryDetails extends Entry {
  onStage: boolean;
  /** When the entry went on stage; 0 if it isn't there. */
  onStageTs: number;
  /** Whether its voting is closed. */
  isOut: boolean;
  hasVideo: boolean;
}

type Left = 'competition_id' | 'round1Deadline' | 'round2Deadline';
type Missing = 'location' | 'city' | 'positions';
type Copied = Omit<Competition, Left | Missing> & Partial<Pick<Competition, Missing>>;

export interface CompetitionDetails extends Copied {
  /** 0 means all entries of the season. */
  competitionId: number;
  entries: EntryDetails[];
  predictionOpen: boolean;
  live: boolean;
  seasonId: number;
  programShort: string;
}

const allEntries: Copied = {
  name: '',
  start_time: '',
  participants: 0,
  rounds: 0,
  appVoting: 0,
  phoneVoting: 0,
  predictionsAvailable: 0,
  phone_1: '0',
  phone_2: '0',
};

const copyOf = ({
  competition_id,
  round1Deadline,
  round2Deadline,
  ...copied
}: Competition): Copied => copied;

function withBroadcast(entry: Entry, lineup: Season, current: ContestState): EntryDetails {
  const onStage = current.onStage === entry.entry_id;
  return {
    ...entry,
    contestant: lineup.contestants.find((one) => one.contestant_id === entry.contestant_id),
    onStage,
    onStageTs: onStage ? (current.onStageTs ?? 0) : 0,
    isOut: current.votingClosed?.includes(entry.entry_id) ?? false,
    hasVideo: false,
  };
}

/**
 * Sorts by the titles' character codes, as in the lists that the contest publishes, and not by the
 * Swedish alphabet. So "Älgar" comes before "Åska".
 */
function byTitle(one: Entry, other: Entry): number {
  const title = one.contestant?.song_title ?? '';
  const otherTitle = other.contestant?.song_title ?? '';
  if (title === otherTitle) return 0;
  return title < otherTitle ? -1 : 1;
}

const byStartNumber = (one: Entry, other: Entry) => one.start_number - other.start_number;

/**
 * A competition with its entries. If `cid` is 0, all entries of the season. If it is missing or
 * negative, the current competition, or all entries if there is none.
 */
export function getCompetition(
  lineup: Season,
  { current }: { current: ContestState },
  cid?: number | null,
): CompetitionDetails | Nothing<CompetitionDetails> {
  const competitionId = cid != null && cid > -1 ? cid : (current.competitionNr ?? 0);
  const isAll = competitionId === 0;
  const competition = lineup.competitions.find((one) => one.competition_id === competitionId);
  if (!isAll && !competition) return {};
  return {
    ...(competition && !isAll ? copyOf(competition) : allEntries),
    competitionId,
    entries: lineup.entries
      .filter((entry) => isAll || entry.competition_id === competitionId)
      .map((entry) => withBroadcast(entry, lineup, current))
      .sort(isAll ? byTitle : byStartNumber),
    predictionOpen: current.availPredictions?.includes(competitionId) ?? false,
    live: !isAll && competitionId === current.competitionNr && !!current.live,
    seasonId: lineup.seasonInfo?.seasonId || -1,
    programShort: lineup.seasonInfo?.short || '',
  };
}
