import { useEffect, useState } from 'react';

import { makeIdleRequests } from './idleRequests';
import { useGuardiansYes } from './useGuardiansYes';
import { useLockdownsEnd } from './useLockdownsEnd';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { push } from '@/device/network/push';
import { Onboarding } from '@/signin/onboarding/Onboarding';
import { isTimed } from '@/frame/autopilot/busy';
import { fetchRobots } from '@/frame/robotErrorImages';
import { handleNotifications } from '@/settings/state/handleNotifications';

/**
 * The phone may get a new token for push messages. Tell the services, or messages go to the old
 * one.
 */
const registerNewToken = (token: string) => {
  const { dispatch, getState } = globalStore;
  if (token !== getState().app.pushToken) void dispatch(handleNotifications());
};

/** Loads what can wait until the first screen shows, and then introduces new viewers to the app. */
export function AfterStart() {
  const dispatch = useDispatch();
  const isCutOff = useAppSelector(({ life }) => life.startLogin.isCutOff);
  // If the login at the start got no answer, load nothing more until a later login gets one. Once
  // the loading has begun, it goes on, even if another login fails.
  const [hasBegun, begin] = useState(!isCutOff);
  if (!isCutOff && !hasBegun) begin(true);
  const [isIdle, setIdle] = useState(false);
  useGuardiansYes();
  useLockdownsEnd();
  useEffect(() => push.onNewToken(registerNewToken), []);
  useEffect(() => {
    if (!hasBegun) return;
    void dispatch(makeIdleRequests()).then(() => {
      setIdle(true);
      fetchRobots();
    });
  }, [hasBegun, dispatch]);
  return isIdle && <Onboarding isTimed={isTimed} />;
}
