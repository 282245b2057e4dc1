import { globalStore } from '@/core/store/globalStore';
import { confirmedUser } from './currentUser';
import { userFields, type UserRecord } from './userRecord';

/**
 * A field's value, to compare it. A picture's address loses its suffix, which changes more often
 * than the picture.
 */
const plain = (value: unknown) => (typeof value === 'string' ? value.split('?c=')[0] : value);

const isSame = (field: string, one: UserRecord | null, other: UserRecord | null) => {
  const name = field as keyof UserRecord;
  return plain(one?.[name]) === plain(other?.[name]);
};

/**
 * Resolves with an answer about the viewer, but leaves out what has changed in the viewer's record
 * during the call: the answer may have an older value for it.
 */
export async function withoutStale<Answer extends object>(
  asked: Promise<Answer>,
): Promise<Partial<Answer>> {
  const outdated = new Set<string>();
  let known = confirmedUser(globalStore.getState());
  const stop = globalStore.subscribe(() => {
    const now = confirmedUser(globalStore.getState());
    if (now === known) return;
    for (const [field, { from = field }] of Object.entries(userFields)) {
      if (!isSame(field, known, now)) outdated.add(from);
    }
    known = now;
  });
  try {
    const members = Object.entries(await asked);
    return Object.fromEntries(members.filter(([member]) => !outdated.has(member))) as Answer;
  } finally {
    stop();
  }
}
