import type { RootState } from '@/core/store/RootState';

/** If the service sends no limit, or one that isn't a number, there is none. */
const limitOf = (given: unknown): number => (Number.isFinite(given) ? Number(given) : Infinity);

export const maxGroupsOf = ({ group }: RootState): number => limitOf(group.settings.maxGroups);
export const maxMembersOf = ({ group }: RootState): number => limitOf(group.settings.maxMembers);
