import type { RootState } from '@/core/store/RootState';
import type { UserRecord } from './userRecord';

/** The record of whoever is signed in. */
export const currentUser = ({ user }: Pick<RootState, 'user'>): UserRecord | null =>
  user?.users[user.currentUserId ?? ''] ?? null;
