import { useEffect, useRef } from 'react';

import {
  hidePrompt,
  showPrompt,
  type PromptButton,
  type PromptRecord,
} from '@/core/life/lifeActions';
import { globalStore } from '@/core/store/globalStore';
import { useDispatch } from '@/core/store/useDispatch';
import { ALERT_LAYOUT_SIGNIN } from '../state/ways/emailSignIn';

/**
 * Returns a function that asks the viewer something in a prompt. The prompt closes together with
 * the view that has asked.
 */
export function useQuestion() {
  const dispatch = useDispatch();
  const question = useRef<PromptRecord>(undefined);
  useEffect(
    () => () => {
      const { prompt } = globalStore.getState().life;
      if (prompt && prompt === question.current) dispatch(hidePrompt());
    },
    [dispatch],
  );
  return (title: string, text: string, buttons: PromptButton[]) => {
    const look = ['normal', false, false, false, false, title, ALERT_LAYOUT_SIGNIN] as const;
    question.current = dispatch(showPrompt(text, buttons, ...look)).data;
  };
}
