import { hostsOf } from './layout/hosts';
import { createLayout } from './layout/layout';
import type { Place } from './layout/place';
import { playedPhone } from './layout/playedPhone';
import { faultsOf } from './layout/rules';
import { answerRefs, tellPlaces } from './layout/views';
import type { ReactTestInstance } from './phone';

/** Sees the app's screens as the played phone lays them out. */
export async function openEyes() {
  const layOut = await createLayout(playedPhone);
  answerRefs();
  let places: Place[] = [];
  function look(root: ReactTestInstance): boolean {
    places = layOut(hostsOf(root), playedPhone);
    return tellPlaces(places);
  }
  return {
    /** Lays out what is drawn now, and tells the views. Returns whether any view had to hear of it. */
    look,
    faults: () => faultsOf(places, playedPhone).map((fault) => `${fault} on ${playedPhone.name}`),
  };
}
