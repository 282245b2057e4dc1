import { useStore } from 'react-redux';

import { currentUser } from '@/backend/user/currentUser';
import type { RootState } from '@/core/store/RootState';
import { useAppSelector } from '@/core/store/useAppSelector';
import { juryColors } from '../colorStyles';

/** A viewer group. null means none, undefined means that of the signed-in viewer. */
export type GivenJury = number | null | undefined;

const juryOf = (state: RootState, given: GivenJury) =>
  given === undefined ? (currentUser(state)?.jury ?? 0) : given;

/** The viewer group whose colours a widget has. */
export const useJury = (given: GivenJury): number | null =>
  useAppSelector((state) => juryOf(state, given));

/** The colours of the given viewer group, by default of the viewer's own. */
export const useJuryColors = (given?: GivenJury) => juryColors(useJury(given));

/**
 * Like `useJury`, but a change of the viewer's group doesn't redraw the component. For pictures and
 * backgrounds: they get the new colours together with their parent, when that redraws.
 */
export const useJuryNow = (given: GivenJury): number | null =>
  juryOf(useStore<RootState>().getState(), given);
