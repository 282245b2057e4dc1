import { hostsOf } from './layout/hosts';
import { createLayout } from './layout/layout';
import type { Place } from './layout/place';
import { playedPhone } from './layout/playedPhone';
import { faultsOf } from './layout/rules';
import { answerRefs, tellPlaces } from './layout/views';
import { paint, paintsTo } from './painting/paint';
import type { ReactTestInstance } from './backend';

/** Nearly everything that slides in has stopped after this time, in milliseconds. */
const LONGEST_MOVE = 400;

/** Lets a test see the app's screens as the simulated phone lays them out. */
export async function openEyes() {
  const layOut = await createLayout(playedPhone);
  answerRefs();
  let places: Place[] = [];
  function look(root: ReactTestInstance): boolean {
    places = layOut(hostsOf(root), playedPhone);
    return tellPlaces(places);
  }
  return {
    /** Lays out the screen. Returns whether any view has changed its place or size. */
    look,
    faults: () => faultsOf(places, playedPhone).map((fault) => `${fault} on ${playedPhone.name}`),
    /** Saves a picture of the screen for `npm run phones`, once everything has stopped moving. */
    async paint(name: string, root: ReactTestInstance): Promise<void> {
      if (!paintsTo) return;
      await new Promise((resolve) => setTimeout(resolve, LONGEST_MOVE));
      look(root);
      paint(paintsTo, name, places, playedPhone);
    },
  };
}
