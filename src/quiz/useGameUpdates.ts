/*
 * Uses a subscription purely as a signal: whatever an event holds, the hook dispatches `getGames`,
 * so the store is filled in one way only.
 */
import { useSubscription } from '@/backend/graphql/useSubscription';
import { currentUser } from '@/backend/user/currentUser';
import * as v from '@/core/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getGames } from './state/quizActions';

/**
 * GraphQL requires at least one field to be selected, though nothing reads this one.
 */
const onGameUpdated = `subscription onGameUpdated($userId: ID!) {
  onGameUpdated(userId: $userId) { userId }
}`;

const anyEvent = v.unknown();

/** Loads the viewer's games whenever the service reports a change, such as a new challenge. */
export function useGameUpdates(): void {
  const dispatch = useDispatch();
  // Selecting just the id avoids a new render when other fields of the user change.
  const userId = useAppSelector((state) => currentUser(state)?.userId);
  const refresh = () => void dispatch(getGames());
  useSubscription(
    onGameUpdated,
    userId ? { userId } : null,
    { next: refresh, back: refresh },
    anyEvent,
  );
}
