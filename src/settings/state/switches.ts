import { currentUser } from '@/backend/user/currentUser';
import { profileUpdated } from '@/backend/user/userEvents';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { saveEdit } from './edits';
import type { SwitchId } from './profileFields';

export const isSwitchOn = (state: RootState, id: SwitchId): boolean => !!currentUser(state)?.[id];

/** No service knows these two. */
const OF_THIS_DEVICE: SwitchId[] = ['tiltAvail', 'chatVideoVisible'];

/** The choice counts at once, whenever the services hear of it. */
export const moveSwitch =
  (id: SwitchId, isOn: boolean): Thunk<void> =>
  (dispatch) => {
    const change = { [id]: isOn };
    if (OF_THIS_DEVICE.includes(id)) dispatch(profileUpdated(change));
    else void dispatch(saveEdit(change));
  };
