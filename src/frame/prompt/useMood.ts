import { useState } from 'react';

import type { PromptRecord } from '@/core/life/lifeActions';
import { useTexts } from '@/core/texts/texts';
import { rnd } from '@/core/values/numbers';
import { anyRobot, robotErrorImages } from '../robotErrorImages';

const exclamations = [
  'Hoppsan!',
  'Det här gick ju inte så bra.',
  'Attans',
  'Jahapp',
  'Ojdå!',
  'Inte nu igen!',
  'Arghhh',
  'Mäh',
  'Här tog det stopp!',
];

/** What a card about a failure shows above its text. */
export interface Mood {
  exclamation: string;
  robot: number;
}

/** Chooses an exclamation and a robot at random, anew whenever the prompt's text changes. */
export function useMood(prompt: PromptRecord | null): Mood {
  const t = useTexts('messages.general');
  const mess = prompt?.mess ?? '';
  const type = prompt?.type ?? 'normal';
  const [drawn, setDrawn] = useState(() => ({ mess, type, index: 0, robot: anyRobot() }));
  if (mess !== drawn.mess || (type !== drawn.type && type !== 'normal')) {
    setDrawn({ mess, type, index: rnd(0, exclamations.length - 1), robot: anyRobot() });
  }
  return {
    exclamation: t(`exclamation_${drawn.index + 1}`, exclamations[drawn.index]),
    robot: robotErrorImages[drawn.robot],
  };
}
