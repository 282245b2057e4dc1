import { textsOf } from '../texts/texts';
import { addWarning } from './notices';

/** Tells the viewer that their choice is lost, unless they make it again. */
export const notSaved = () =>
  addWarning({
    body: textsOf('messages.notices')('not_saved', 'Det gick inte att spara. Försök igen.'),
    timed: true,
  });

/** Tells the viewer that something shows as done that only this device knows. */
export const notSavedYet = () =>
  addWarning({
    body: textsOf('messages.notices')(
      'not_saved_yet',
      'Det du har gjort är inte sparat än. Vi fortsätter att försöka.',
    ),
    timed: true,
  });
