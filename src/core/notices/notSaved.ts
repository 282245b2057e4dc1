import { textsOf } from '../texts/texts';
import { addWarning } from './notices';

/** Tells the viewer on any screen, in a banner, that something has failed. */
export const notDone = (body: string) => addWarning({ body, timed: true });

/** Tells the viewer that a change wasn't saved, and that they should try again. */
export const notSaved = () =>
  notDone(textsOf('messages.notices')('not_saved', 'Det gick inte att spara. Försök igen.'));

/** Tells the viewer that what they did is only on this device so far, although it shows as done. */
export const notSavedYet = () =>
  notDone(
    textsOf('messages.notices')(
      'not_saved_yet',
      'Det du har gjort är inte sparat än. Vi fortsätter att försöka.',
    ),
  );
