import { errorTable } from '../settings/errorTable';
import { textsOf } from './texts';

export type ErrorName = keyof typeof errorTable;

/** The text for a failure, in the current language. */
export const errorText = (name: ErrorName): string =>
  textsOf('messages.errors')(name.toLowerCase() as Lowercase<ErrorName>, errorTable[name].text);
