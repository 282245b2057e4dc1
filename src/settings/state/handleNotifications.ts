import { submitSnsRegister } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import { setPushToken, topicsRegistered } from '@/core/contest/appActions';
import type { Thunk } from '@/core/store/actions';
import { push } from '@/device/network/push';

const registerTopics = () =>
  forViewer(async (dispatch, getState) => {
    if ((await push.permission()) !== 'granted') return false;
    const token = await push.token();
    // Calls may overtake each other. If the topics have changed meanwhile, send them again.
    do {
      const topics = getState().app.pushTopics;
      await submitSnsRegister({ token, topics });
      dispatch(setPushToken(token));
      dispatch(topicsRegistered(topics));
    } while (getState().app.areTopicsUnsent);
    return true;
  });

/** Registers the device for the viewer's push topics. Resolves with whether that has worked. */
export const handleNotifications = (): Thunk<Promise<boolean>> => (dispatch) =>
  dispatch(registerTopics()).then(Boolean, () => false);
