/*
 * Works out which trophies an event wins, from the downloaded trophy rules and the state at that
 * moment. The lasting rules are judged first, then those of the current season if there are any.
 * Both parts may collect codes that are missing, repeated or already won, because `trophiesEarned`
 * sorts these out at the end. Nothing is changed or sent here.
 */
import { isFriend } from '@/backend/user/people';
import type { UserRecord } from '@/backend/user/userRecord';
import { MOST_HEARTS } from '@/core/contest/rules';
import type { RootState } from '@/core/store/RootState';
import { integer } from '@/core/values/numbers';
import { trophiesByCode } from './trophyTree';

/** Won with the first event, whatever it is. */
export const START_TROPHY = 1;

const FRIEND_COUNTS = [5, 20, 50];
/**
 * These keys stand among the sticky rules too, but have conditions of their own. An event of the
 * same name must not win them directly.
 */
const NO_EVENTS = ['who_you_are', ...FRIEND_COUNTS.map((count) => `friends_${count}`)];
const TO_THE_FINAL = 1;

export interface EventDetails {
  /** For "vote": the viewer's totals in `votePipe`. */
  votes?: readonly { entry: number; vote: number }[];
  /** For "prediction": its competition. */
  cid?: number | string;
  /** For "qr_scanned": the code of the trophy that belongs to the scanned QR code. */
  tkey?: number | string;
}

/** An event, and the state at that moment. */
interface Case {
  event: string;
  details: EventDetails;
  state: RootState;
  user: UserRecord;
  /**
   * Takes the code as it stands in the rules. It is false also for a trophy that isn't in the
   * viewer's list.
   */
  isWon: (code: unknown) => boolean;
}

type Rules = Record<string, unknown>;

const isName = (name?: string | null) => !!name && name.length >= 2 && name.length <= 30;

/**
 * A missing postal code fails as well: as text, `undefined` has nine characters and `null` has
 * four.
 */
const isComplete = ({ firstName, lastName, gender, postal_code }: UserRecord) =>
  isName(firstName) && isName(lastName) && !!gender && String(postal_code).length === 5;

/**
 * A rule that is missing adds `undefined`, which `trophiesEarned` drops.
 */
function lastingCodes({ event, details, state, user }: Case): unknown[] {
  const { sticky = {}, qr_unlocks = [] } = state.trophies.external;
  const codes: unknown[] = [START_TROPHY];
  if (event === 'friends') {
    const friends = Object.values(user.friends ?? {}).filter(isFriend);
    for (const count of FRIEND_COUNTS) {
      // Lower counts are included: 20 friends bring the codes for 5 and for 20, in case the first
      // wasn't won in its time.
      if (friends.length >= count) codes.push(sticky[`friends_${count}`]);
    }
  } else if (isComplete(user)) codes.push(sticky.who_you_are);
  if (!NO_EVENTS.includes(event)) codes.push(sticky[event]);
  // The scanned code alone isn't enough. Its trophy must also be in the downloaded list of QR
  // codes.
  const isScanned = qr_unlocks.some(({ trophy }) => integer(trophy) === integer(details.tkey));
  if (event === 'qr_scanned' && isScanned) codes.push(details.tkey);
  return codes;
}

const competitionOf = ({ lineup }: RootState, entryId: number) =>
  lineup.entries.find((entry) => entry.entry_id === entryId)?.competition_id;

/**
 * The competitions in which the viewer has just voted, if they bring a trophy that isn't won yet.
 */
const newlyVotedIn = ({ event, details, state, isWon }: Case, season: Rules) =>
  (event === 'vote' ? (details.votes ?? []) : [])
    .map(({ entry }) => competitionOf(state, entry))
    .filter((cid) => season[`${cid}_vote`] && !isWon(season[`${cid}_vote`]));

/**
 * True if this event brings the vote trophy of the last competition, and those of all others are
 * won. With six competitions, five "_vote" trophies must be won already. The key "vote_all"
 * doesn't count among them, because it doesn't contain "_vote".
 */
function completesVoting({ state, isWon }: Case, season: Rules, votedIn: unknown[]): boolean {
  const { competitions } = state.lineup;
  const won = Object.keys(season).filter((key) => key.includes('_vote') && isWon(season[key]));
  return (
    votedIn.includes(competitions.at(-1)?.competition_id) && won.length === competitions.length - 1
  );
}

/** Earlier competitions in which the viewer has voted, the latest first. */
function votedInEarlier({ state, user }: Case): number[] {
  const ids = state.lineup.competitions.map((one) => one.competition_id);
  // This is -1 if the current competition isn't in the lineup. The slice below then has to start
  // and end at 0, because an end of -1 would take all competitions but the last.
  const running = ids.indexOf(integer(state.app.state.current.competitionNr));
  const votedIn = state.votes.users[user.userId]?.map(({ entry }) => competitionOf(state, entry));
  return ids
    .slice(0, Math.max(0, running))
    .filter((cid) => votedIn?.includes(cid))
    .reverse();
}

/**
 * Looks for a result whose final position has the value 1 in its competition's `positions`, and
 * whose entry has the most hearts from the viewer.
 */
const gaveFinalistAll = ({ state: { lineup, results, votes }, user }: Case) =>
  results.results.some(({ competition_id, entry_id, final_position }) => {
    const competition = lineup.competitions.find((one) => one.competition_id === competition_id);
    const given = votes.users[user.userId]?.find(({ entry }) => entry === entry_id);
    return (
      integer(competition?.positions?.[final_position]) === TO_THE_FINAL &&
      given?.vote === MOST_HEARTS
    );
  });

function seasonCodes(judged: Case, season: Rules): unknown[] {
  const { event, details, state } = judged;
  const codes: unknown[] = [];
  if (event === 'all_correct_predictions' || event === 'arena_checkin') codes.push(season[event]);

  const votedIn = newlyVotedIn(judged, season);
  if (completesVoting(judged, season, votedIn)) codes.push(season.vote_all);
  if (event === 'vote' && details.votes?.some(({ vote }) => vote === MOST_HEARTS)) {
    codes.push(season.gave_5_hearts);
  }
  // Makes up for vote trophies that weren't won at the time. Those already won are filtered out
  // later.
  codes.push(...votedInEarlier(judged).map((cid) => season[`${cid}_vote`]));

  const cid = integer(details.cid);
  const isKnown = state.lineup.competitions.some((one) => one.competition_id === cid);
  if (event === 'prediction' && isKnown) codes.push(season[`${cid}_pred`]);
  if ((event === 'start' || event === 'newresult') && gaveFinalistAll(judged)) {
    codes.push(season.gave_winner_5);
  }
  // The trophy for the present vote comes last. If the viewer voted in 1 and 2 before and now
  // votes in 3, the vote trophies come in the order 2, 1, 3. Without a new vote the key is
  // "undefined_vote", which finds no rule.
  return [...codes, season[`${votedIn.at(-1)}_vote`]];
}

/**
 * The codes of the trophies that an event wins, in the order in which to win them. Some can't be
 * won yet, because the service doesn't list them.
 */
export function trophiesEarned(
  state: RootState,
  user: UserRecord,
  event: string,
  details: EventDetails,
): number[] {
  const trophies = trophiesByCode(state.trophies.users[user.userId]?.achievements);
  const isWon = (code: unknown) => trophies.get(integer(code))?.unlocked === true;
  const judged = { event, details, state, user, isWon };
  // If there are no rules for the current season, only the lasting trophies can be won.
  const season = state.trophies.external.seasonal?.[state.app.state.current.seasonId ?? ''];
  const codes = [...lastingCodes(judged), ...(season ? seasonCodes(judged, season) : [])];
  // Codes become numbers before the set removes repeated ones, so that 31 and "31" count as one.
  // The first place in the order is kept. The comparison with 0 also drops codes that are missing
  // or aren't numbers.
  return [...new Set(codes.map(integer))].filter((code) => code > 0 && !isWon(code));
}
