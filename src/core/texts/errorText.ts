/*
 * Looks up an error's translation by its lower-cased name, with the table's text as fallback.
 */
import { errorTable } from '../settings/errorTable';
import { textsOf } from './texts';

export type ErrorName = keyof typeof errorTable;

export const errorText = (name: ErrorName): string =>
  textsOf('messages.errors')(name.toLowerCase() as Lowercase<ErrorName>, errorTable[name].text);
