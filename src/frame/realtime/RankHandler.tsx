import { viewerIsMinor } from '@/backend/user/isMinor';
import { updateRank } from '@/rewards/state/ranks';
import * as v from '@/core/shapes';
import { globalStore } from '@/core/store/globalStore';
import { useAppSelector } from '@/core/store/useAppSelector';
import { sameJson } from '@/core/values/compare';
import { GET_RANK, ON_RANK_UPDATED } from './documents';
import { useLiveData, type LiveSource } from './useLiveData';

const ranked = v.nullish(
  v.object({ rank: v.maybe(v.object({ rank: v.numeric, score: v.fallback(v.numeric, 0) })) }),
);
const answer = v.object({ RANKgetRank: ranked });
const event = v.object({ onRankUpdated: ranked });

function take(told: v.Infer<typeof ranked>) {
  if (told?.rank) void globalStore.dispatch(updateRank(told.rank));
}

const rank: LiveSource<v.Infer<typeof answer>, v.Infer<typeof event>> = {
  query: GET_RANK,
  answer,
  subscription: ON_RANK_UPDATED,
  event,
  // The login has already brought the rank, so the first answer says nothing new.
  onAnswer: (now, before) => {
    if (before && !sameJson(now, before)) take(now.RANKgetRank);
  },
  onEvent: ({ onRankUpdated }) => {
    take(onRankUpdated);
    return { RANKgetRank: onRankUpdated };
  },
};

/** Keeps the viewer's rank up to date. Children have none until a guardian has agreed. */
export function RankHandler() {
  const isChild = useAppSelector(viewerIsMinor);
  useLiveData(rank, !isChild);
  return null;
}
