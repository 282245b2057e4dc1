import type { UserRecord } from '@/backend/user/userRecord';

type Known = Partial<Pick<UserRecord, 'onboarding' | 'postal_code' | 'shareVidora'>>;

/** By carousel: whether the viewer has already done what it invites to. */
const isDone = [
  () => false,
  ({ postal_code }: Known) => String(postal_code ?? '').length === 5,
  ({ shareVidora }: Known) => shareVidora === true,
];

export interface CarouselChoice {
  /** The carousel to show, from 0 on. */
  shown?: number;
  /** The number to keep: the next one to show. */
  stored?: number;
}

/** Which carousel a viewer gets at this start; `count` of them are in use. */
export function chooseCarousel(user: Known, count = 2): CarouselChoice {
  const due = Number(user.onboarding) || 0;
  if (due >= count) return {};
  if (!isDone[due]?.(user)) return { shown: due, stored: due + 1 };
  const next = due + 1;
  return next < count ? { shown: next, stored: next + 1 } : { stored: next };
}
