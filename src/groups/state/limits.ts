import type { RootState } from '@/core/store/RootState';

/** A limit that the service leaves out, or that is no number, is none. */
const limitOf = (given: unknown): number => (Number.isFinite(given) ? Number(given) : Infinity);

export const maxGroupsOf = ({ group }: RootState): number => limitOf(group.settings.maxGroups);
export const maxMembersOf = ({ group }: RootState): number => limitOf(group.settings.maxMembers);
