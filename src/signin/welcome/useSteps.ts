import { useCallback, useEffect, useRef, useState } from 'react';

import { globalStore } from '@/core/store/globalStore';
import { useDispatch } from '@/core/store/useDispatch';
import { whenClosed } from '../state/rules/whenClosed';
import { Step } from '../state/Step';
import { setStep } from '../state/tmpUserActions';

/**
 * What closing the sheet would do with the sign-in now: "login", "resume" or "nothing"
 * (`whenClosed`).
 */
export function dueNow() {
  const { app, tmpUser } = globalStore.getState();
  return whenClosed(tmpUser.user, app.termsVersion);
}

const AN_HOUR = 60 * 60_000;

function firstStep(): Step {
  const { signInProgress, secretAt = 0 } = globalStore.getState().tmpUser.user;
  if (dueNow() === 'resume') return Step.resume;
  // After an hour, nobody waits for the mail with the code any more.
  const isOld = Math.abs(Date.now() - secretAt) > AN_HOUR;
  if (signInProgress === Step.emailCode && isOld) return Step.method;
  return (signInProgress as Step | undefined) ?? Step.method;
}

/**
 * The current step of the sign-in, with most of its `StepProps`. If the viewer has left the step, a
 * late answer changes nothing.
 */
export function useSteps() {
  const dispatch = useDispatch();
  // A new object for each visit to a step. So if the viewer leaves a step and comes back, answers
  // to the earlier visit still count as late.
  const [visit, setVisit] = useState(() => ({ step: firstStep() }));
  const [busyVisit, setBusyVisit] = useState<object | null>(null);
  const [unansweredVisit, setUnansweredVisit] = useState<object | null>(null);
  const latest = useRef(visit);

  useEffect(() => {
    latest.current = visit;
    dispatch(setStep(visit.step));
  }, [dispatch, visit]);

  const showStep = (step: Step) => setVisit({ step });
  const goStep = (step: Step) => setVisit((now) => (now === visit ? { step } : now));
  const setLoading = (isBusy: boolean) =>
    setBusyVisit((now) => {
      if (isBusy) return visit;
      return now === visit ? null : now;
    });
  const setUnanswered = (isUnanswered: boolean) => setUnansweredVisit(isUnanswered ? visit : null);
  const watchStep = useCallback(() => {
    const begun = latest.current;
    return () => latest.current !== begun;
  }, []);
  return {
    step: visit.step,
    showStep,
    goStep,
    watchStep,
    loading: busyVisit === visit,
    setLoading,
    isUnanswered: unansweredVisit === visit,
    setUnanswered,
  };
}
