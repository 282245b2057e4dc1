import { forViewer } from '@/backend/user/forViewer';
import { showPrompt } from '@/core/life/lifeActions';
import { screenNow, screensBelow } from '@/core/life/screenNow';
import { underLoader } from '@/core/life/underLoader';
import { underWay } from '@/core/life/underWay';
import type { Thunk } from '@/core/store/actions';
import { textsOf } from '@/core/texts/texts';
import { wait } from '@/core/values/wait';
import { personOf } from '@/friends/state/selectors';
import { deleteGroup, getMember, readMembers } from './groupActions';
import { OWN_GROUPS } from './groupPath';
import { changeAndClose } from './lastingChanges';
import { whileLeaving } from './leaving';
import { membershipOf, type MatchedGroup } from './matchGroupMembers';
import { isJoined } from './membership';

/** How long the service may take to tell who is in a group. */
const PATIENCE = 20_000;

/**
 * Asks the service who is in a group now. Resolves with "over" if the group is gone, with "others"
 * if somebody is in it whom the viewer hasn't seen there, and otherwise with the members.
 */
const lookAgain = ({ id, groupId, members = [] }: MatchedGroup) =>
  forViewer(async (dispatch, getState) => {
    // If the group is gone, this leads the viewer out of it.
    await dispatch(getMember());
    if (!membershipOf(getState(), groupId)) return 'over';
    const rows = await dispatch(readMembers(groupId));
    if (!rows?.some((row) => row.id === id)) throw new Error('The viewer isn’t in the list.');
    const areSeen = rows.every((row) => {
      const seen = members.find((one) => one.id === row.id);
      const isBack = !!seen?.deleted && !personOf(getState(), row.memberId)?.deleted;
      return seen && !isBack && (isJoined(seen) || !isJoined(row));
    });
    return areSeen ? rows : 'others';
  });

/**
 * Resolves with `undefined` if the answer takes too long, so that no group is deleted when the
 * viewer has long given up.
 */
const inTime =
  <Answer>(read: Thunk<Promise<Answer>>): Thunk<Promise<Answer | undefined>> =>
  (dispatch) =>
    Promise.race([dispatch(read), wait(PATIENCE).then(() => undefined)]);

const tell = (text: string) => showPrompt(text, false, 'error');

/**
 * Reads the members when an admin wants to leave, but the device knows none. The app must know
 * whether the admin is alone, because leaving then deletes the group.
 */
export const learnMembers = (groupId: string) =>
  forViewer(async (dispatch) => {
    const screen = screenNow();
    const reading = underLoader(inTime(readMembers(groupId)));
    if (await dispatch(reading).catch(() => undefined)) return;
    const t = textsOf('group.modal');
    const text = t('not_read', 'Gruppens medlemmar kunde inte hämtas. Försök igen.');
    dispatch(screen.tell(tell(text)));
  });

/**
 * Deletes a group with everybody's chat. The viewer has agreed to that, and has seen who is in the
 * group. If somebody else has joined since, or if the members can't be read, nothing is deleted and
 * the viewer is told.
 */
export const endGroup = (seen: MatchedGroup) => underWay([`end of ${seen.groupId}`], end(seen));

const end = (seen: MatchedGroup) =>
  forViewer(async (dispatch) => {
    const screen = screenNow();
    const look = () =>
      dispatch(underLoader(inTime(lookAgain(seen)), screen)).catch(() => undefined);
    let found = await look();
    if (Array.isArray(found)) {
      const deletion = whileLeaving(seen.groupId, deleteGroup({ ...seen, members: found }));
      if (await dispatch(changeAndClose(deletion, 'on closing', screen))) return;
      // Somebody may have joined at the last moment, or the group is gone, and only the answer was
      // lost.
      found = await look();
    }
    if (found === 'over') return;
    const t = textsOf('group.modal');
    const named = { group_name: seen.group?.name ?? '' };
    const text =
      found === 'others'
        ? t(
            'others_joined',
            'Gruppen {{group_name}} har inte raderats, för fler är med i den nu.',
            named,
          )
        : t('not_deleted', 'Gruppen {{group_name}} kunde inte raderas. Försök igen.', named);
    // If a deletion was tried, `changeAndClose` may have led the viewer to their list of groups
    // before the answer came. So the prompt may also open there.
    const place = screen.isOpen() ? screen : screensBelow(OWN_GROUPS);
    dispatch(place.tell(tell(text)));
  });
