import { currentUser } from '@/backend/user/currentUser';
import { updateProfile } from './updateProfile';
import { resetForm, updateForm } from '@/core/life/lifeActions';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { switchGroups, type SwitchId } from './profileFields';

const IDS = switchGroups.flatMap(({ fields }) => fields.map(({ id }) => id));

const isStoredOn = (state: RootState, id: SwitchId) => !!currentUser(state)?.[id];

/** Whether a switch is on: the viewer's last choice, or else the stored value. */
export const isSwitchOn = (state: RootState, id: SwitchId): boolean =>
  !!(state.life.form?.[id] ?? isStoredOn(state, id));

/** The switches whose save has failed. The service may have the new value all the same. */
const IN_DOUBT = 'switchesInDoubt';
const inDoubt = ({ life }: RootState) => (life.form?.[IN_DOUBT] ?? []) as SwitchId[];

let unanswered = 0;

/**
 * Sends every switch that may differ at the service. After a success it sends those that have
 * changed meanwhile.
 */
export const saveSwitches = (): Thunk => async (dispatch, getState) => {
  const state = getState();
  const moved = IDS.filter(
    (id) => isSwitchOn(state, id) !== isStoredOn(state, id) || inDoubt(state).includes(id),
  );
  if (!moved.length) return;
  const changes = Object.fromEntries(moved.map((id) => [id, isSwitchOn(state, id)]));
  unanswered += 1;
  const isSaved = await dispatch(updateProfile(changes)).finally(() => (unanswered -= 1));
  // The viewer has left.
  if (isSaved === undefined) return;
  const others = inDoubt(getState()).filter((id) => !moved.includes(id));
  dispatch(updateForm(IN_DOUBT, isSaved ? others : [...others, ...moved]));
  if (isSaved) await dispatch(saveSwitches());
};

export const moveSwitch =
  (id: SwitchId, isOn: boolean): Thunk =>
  (dispatch) => {
    dispatch(updateForm(id, isOn));
    return dispatch(saveSwitches());
  };

/** Shows the stored values, unless the changes of the last visit are still being sent. */
export const openSwitches = (): Thunk<void> => (dispatch) => {
  if (!unanswered) dispatch(resetForm(IDS));
};
