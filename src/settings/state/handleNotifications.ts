import { submitSnsRegister } from '@/backend/http/requests';
import { forViewer } from '@/backend/user/forViewer';
import { setPushToken, topicsRegistered } from '@/core/contest/appActions';
import { createDuty } from '@/core/life/tries';
import type { Thunk } from '@/core/store/actions';
import { globalStore } from '@/core/store/globalStore';
import { push } from '@/device/network/push';

/**
 * Tells the service which push topics this device wants. Resolves with false if the phone allows no
 * messages, and rejects after any other failure.
 */
export const registerTopics = () =>
  forViewer(async (dispatch, getState) => {
    if ((await push.permission()) !== 'granted') return false;
    const token = await push.token();
    // If the viewer chooses other topics during the call, send those too. A second run of this
    // function may have sent them already, but the service may have got the older topics last.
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

const unsentTopics = createDuty(async () => {
  const { dispatch, getState } = globalStore;
  if (getState().app.areTopicsUnsent) await dispatch(registerTopics());
  return true;
});

/** Called whenever the services seem to be within reach. */
export const sendUnsentTopics = (): Thunk => unsentTopics.run;
