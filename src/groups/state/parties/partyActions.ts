import {
  requestCurrentWatchParties,
  requestWatchParties,
  submitCreateWatchParty,
  submitRemoveWatchParty,
} from '@/backend/http/groupsClient';
import { doOnce } from '@/backend/unfinished/doOnce';
import { forViewer } from '@/backend/user/forViewer';
import { formatDate } from '@/core/dates';
import * as v from '@/core/shapes';
import { textsOf } from '@/core/texts/texts';
import { succeeds } from '@/core/values/succeeds';
import { changed, unovertaken } from '../changes';
import { getMember } from '../groupActions';
import {
  onCreateWatchParty,
  onGetCurrentWatchParties,
  onGetWatchParties,
  onRemoveWatchParty,
} from '../groupEvents';
import type { WatchPartyEntry } from '../membership';
import { clockOf, instantsOf, type PartyTimes } from './partyTimes';

/*
 * These thunks have a file of their own, so that the app can start without the date library that
 * they need.
 */

const instant = v.pipe(
  v.string(),
  v.check((text) => !Number.isNaN(Date.parse(text))),
);

const party = v.pipe(
  v.object({
    wpId: v.text,
    groupId: v.text,
    userId: v.maybe(v.text),
    startTime: instant,
    endTime: instant,
  }),
  v.transform(({ wpId, groupId, userId, startTime: start, endTime: end }): WatchPartyEntry => ({
    ...{ wpId, groupId, userId, start, end },
    date: formatDate(start, 'd MMM'),
    time: clockOf(start),
    ending: clockOf(end),
  })),
);
const parties = v.listOf(party);

/**
 * Resolves with whether the party exists. If the answer to an earlier try was lost, this first
 * looks for the party.
 */
export const createWatchParty = ({ groupId, ...times }: PartyTimes & { groupId: string }) =>
  forViewer(async (dispatch, _, { userId, username }) => {
    const userName = username || textsOf('group.create_watchparty')('a_member', 'En gruppmedlem');
    const { startTime, endTime } = instantsOf(times);
    const creation = doOnce(`party ${groupId} ${startTime} ${endTime}`, {
      before: () => null,
      async find() {
        const held = await requestWatchParties(groupId, parties);
        const isAt = (one: string, other: string) => Date.parse(one) === Date.parse(other);
        const isMade = held.some(
          (one) => one.userId === userId && isAt(one.start, startTime) && isAt(one.end, endTime),
        );
        return isMade ? changed(dispatch, onGetWatchParties(held, groupId)) : undefined;
      },
      async make() {
        const body = { startTime, endTime, userId, groupId, userName };
        const made = await submitCreateWatchParty(body, v.maybe(party));
        if (made) return changed(dispatch, onCreateWatchParty(made));
        // An answer that can't be read also means that the party is made, so load it.
        await dispatch(listWatchParties(groupId));
        return true;
      },
    });
    return !!(await dispatch(creation).catch(() => false));
  });

export const listWatchParties = (groupId: string) =>
  forViewer(async (dispatch) => {
    const found = await unovertaken(() => requestWatchParties(groupId, parties)).catch(() => null);
    if (found) dispatch(onGetWatchParties(found, groupId));
  });

/** Reads the parties of all the viewer's groups. */
export const getCurrentWatchParties = () =>
  forViewer(async (dispatch, getState) => {
    const asking = unovertaken(() => requestCurrentWatchParties(parties));
    const found = await asking.catch(() => undefined);
    // The parties are stored with their groups, which may not be loaded yet after a sign-in.
    if (found?.length && !getState().group.groups) await dispatch(getMember()).catch(() => {});
    dispatch(onGetCurrentWatchParties(found));
  });

export const removeWatchParty = (wpId: string, groupId: string) =>
  forViewer(async (dispatch) => {
    const which = { wpId, groupId };
    if (await succeeds(submitRemoveWatchParty(which))) changed(dispatch, onRemoveWatchParty(which));
    // Perhaps the party is gone all the same: somebody else has removed it, or only the answer was
    // lost. So load the list again.
    else await dispatch(listWatchParties(groupId));
  });
