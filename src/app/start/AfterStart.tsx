import { useEffect, useState } from 'react';

import { makeIdleRequests } from './idleRequests';
import { useGuardiansYes } from './useGuardiansYes';
import { useAnotherTry } from '@/core/life/reconnections';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { Onboarding } from '@/signin/onboarding/Onboarding';
import { fetchRobots } from '@/frame/robotErrorImages';

/** Loads what can wait until the first screen shows, and then introduces the app. */
export function AfterStart() {
  const dispatch = useDispatch();
  const isCutOff = useAppSelector(({ life }) => life.startLogin.isCutOff);
  const [isIdle, setIdle] = useState(false);
  useGuardiansYes();
  const { tries, onFailure } = useAnotherTry();
  useEffect(() => {
    if (isCutOff) return;
    dispatch(makeIdleRequests()).then(() => {
      setIdle(true);
      fetchRobots();
    }, onFailure);
  }, [isCutOff, dispatch, tries, onFailure]);
  return isIdle && <Onboarding />;
}
