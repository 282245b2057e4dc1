import { errorTable } from '../settings/errorTable';
import { textsOf } from './texts';

export type ErrorName = keyof typeof errorTable;

/** What a viewer reads of a failure, in the language of this moment. */
export const errorText = (name: ErrorName): string =>
  textsOf('messages.errors')(name.toLowerCase(), errorTable[name].text);
