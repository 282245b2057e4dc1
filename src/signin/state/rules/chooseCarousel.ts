import type { UserRecord } from '@/backend/user/userRecord';

type Known = Partial<Pick<UserRecord, 'onboarding' | 'postal_code' | 'shareVidora'>>;

/** For each carousel of the introduction: whether the viewer has already done what it suggests. */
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

/**
 * At each of its first starts, the app introduces itself with one carousel: pictures to swipe
 * through. This chooses the carousel for this start, if one is left. Only the first `count`
 * carousels are in use.
 */
export function chooseCarousel(user: Known, count = 2): CarouselChoice {
  const due = Number(user.onboarding) || 0;
  if (due >= count) return {};
  if (!isDone[due]?.(user)) return { shown: due, stored: due + 1 };
  const next = due + 1;
  return next < count ? { shown: next, stored: next + 1 } : { stored: next };
}
