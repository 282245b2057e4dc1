import { currentUser } from '@/backend/user/currentUser';
import { profileUpdated } from '@/backend/user/userEvents';
import type { Thunk } from '@/core/store/actions';
import type { RootState } from '@/core/store/RootState';
import { saveEdit } from './edits';
import type { SwitchId } from './profileFields';
import { OF_THIS_DEVICE, type SentField } from './updateProfile';

export const isSwitchOn = (state: RootState, id: SwitchId): boolean => !!currentUser(state)?.[id];

type DeviceSwitch = (typeof OF_THIS_DEVICE)[number];
const isOfThisDevice = (id: SwitchId): id is DeviceSwitch =>
  OF_THIS_DEVICE.some((one) => one === id);

/** `SentField` lets the compiler refuse a switch that no service stores. */
const changeOf = (id: SentField, isOn: boolean) => ({ [id]: isOn });

/** The choice counts at once, even if the services hear of it only later. */
export const moveSwitch =
  (id: SwitchId, isOn: boolean): Thunk<void> =>
  (dispatch) => {
    if (isOfThisDevice(id)) dispatch(profileUpdated({ [id]: isOn }));
    else void dispatch(saveEdit(changeOf(id, isOn)));
  };
