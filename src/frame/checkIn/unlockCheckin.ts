import { createOutbox } from '@/backend/unfinished/createOutbox';
import { currentUser } from '@/backend/user/currentUser';
import { forViewer } from '@/backend/user/forViewer';
import type { Thunk } from '@/core/store/actions';
import { integer } from '@/core/values/numbers';
import { textsOf } from '@/core/texts/texts';
import { sendGraphQLPost } from '@/feed/state/sendGraphQLPost';
import { checkForAchievements } from '@/rewards/state/achievements';
import { readNewestTrophyRules } from '@/rewards/state/trophyFiles';
import { addNotice } from '@/core/notices/notices';
import { knownCodes } from './checkInCodes';

const SHORTEST_CODE = 5;

/** Welcomes a viewer who has come to the arena, and tells their friends. */
const welcome =
  (code: string, competitionNr?: number): Thunk<void> =>
  (dispatch, getState) => {
    const { lineup } = getState();
    const user = currentUser(getState());
    const competition = lineup.competitions.find((one) => one.competition_id === competitionNr);
    if (!competition || !user) return;
    const t = textsOf('messages.notices');
    const body = t('welcome_to', 'Välkommen till {{arena}}', { arena: competition.city });
    dispatch(addNotice({ body, link: 'app://' }));
    void dispatch(checkForAchievements({}, 'arena_checkin'));
    const content = JSON.stringify({ id: code });
    void sendGraphQLPost(user, 'CHECKIN', content, competition.competition_id);
  };

/**
 * The QR code of today's arena welcomes the viewer. Some other codes bring a trophy. If today's
 * competition has no arena code, no code works.
 */
const unlockCheckin =
  (code: string): Thunk<void> =>
  (dispatch, getState) => {
    const { app, trophies } = getState();
    const { competitionNr, seasonId } = app.state.current;
    const arenaCode = trophies.external.seasonal?.[seasonId ?? '']?.[`${competitionNr}_QR`];
    if (!arenaCode || code.length < SHORTEST_CODE) return;
    if (arenaCode === code) return dispatch(welcome(code, competitionNr));
    const trophy = trophies.external.qr_unlocks?.find((one) => one.code === code)?.trophy;
    if (trophy) void dispatch(checkForAchievements({ tkey: integer(trophy) }, 'qr_scanned'));
  };

/**
 * Scanned codes that the trophy rules on the device don't have. The newest rules may have them, so
 * each code waits until those are read.
 */
const unknownCodes = createOutbox<string>('codes', (code) =>
  forViewer(async (dispatch) => {
    await readNewestTrophyRules();
    dispatch(unlockCheckin(code));
  }),
);

export const tryUnknownCodes = unknownCodes.sendWaiting;

/** Uses a scanned code. One that the device doesn't know waits in `unknownCodes`. */
export const takeCode =
  (code: string): Thunk<void> =>
  (dispatch, getState) => {
    const { trophies, app } = getState();
    const isKnown = knownCodes(trophies.external, app.state.current.seasonId).includes(code);
    if (isKnown) return dispatch(unlockCheckin(code));
    const isWaiting = unknownCodes.waitingIn(getState()).includes(code);
    if (!isWaiting) void dispatch(unknownCodes.put(code));
  };
