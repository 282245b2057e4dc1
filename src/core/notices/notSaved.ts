import { textsOf } from '../texts/texts';
import { addWarning } from './notices';

/** Says in a line that something has failed which the viewer can try again, on any screen. */
export const notDone = (body: string) => addWarning({ body, timed: true });

/** Tells the viewer that their choice is lost, unless they make it again. */
export const notSaved = () =>
  notDone(textsOf('messages.notices')('not_saved', 'Det gick inte att spara. Försök igen.'));

/** Tells the viewer that something shows as done that only this device knows. */
export const notSavedYet = () =>
  notDone(
    textsOf('messages.notices')(
      'not_saved_yet',
      'Det du har gjort är inte sparat än. Vi fortsätter att försöka.',
    ),
  );
