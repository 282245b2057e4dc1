import type { UserRecord } from '@/backend/user/userRecord';

type Known = Partial<Pick<UserRecord, 'onboarding' | 'postal_code' | 'shareVidora'>>;

/** For each carousel, whether the viewer has already done what it suggests. */
const isDone = [
  () => false,
  ({ postal_code }: Known) => String(postal_code ?? '').length === 5,
  ({ shareVidora }: Known) => shareVidora === true,
];

export interface CarouselChoice {
  /** The number of the carousel to show, starting at 0. */
  shown?: number;
  /** The number to store: that of the next carousel. */
  stored?: number;
}

/** Chooses the carousel for this start. `count` of them are used. */
export function chooseCarousel(user: Known, count = 2): CarouselChoice {
  const due = Number(user.onboarding) || 0;
  if (due >= count) return {};
  if (!isDone[due]?.(user)) return { shown: due, stored: due + 1 };
  const next = due + 1;
  return next < count ? { shown: next, stored: next + 1 } : { stored: next };
}
