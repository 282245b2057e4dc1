/*
 * Answers at once that there is no record, without touching any storage.
 */
import type { OlderRecord } from './olderRecord.types';

export const olderRecord: OlderRecord = {
  read: async () => null,
  remove: async () => {},
};
