import type { JsonRecord } from '../../wire/json';
import { records, viewerRecords } from '../../world';

type Post = { userId: string } & JsonRecord;

/** What viewers have done, newest first. */
export const postsIn = records((): Post[] => []);

export const readerOf = viewerRecords(() => ({ hasFeed: false, unfollows: [] as number[] }));
