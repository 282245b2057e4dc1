import { useEffect, useState } from 'react';

import { authContext } from '@/backend/graphql/authContext';
import { sendOperation } from '@/backend/graphql/sendOperation';
import { useSubscription } from '@/backend/graphql/useSubscription';
import { currentUser, liveToken } from '@/backend/user/currentUser';
import * as v from '@/core/shapes';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { whileWanted } from '@/core/values/lateAnswers';
import { getGames } from './state/quizActions';

const getGameUpdated = `query getGameUpdate($userId: ID!) {
  QUIZgetGameUpdate(userId: $userId) { userId }
}`;
const onGameUpdated = `subscription onGameUpdated($userId: ID!) {
  onGameUpdated(userId: $userId) { userId }
}`;

const channel = v.object({ QUIZgetGameUpdate: v.maybe(v.object({})) });
const anyEvent = v.unknown();

/** Loads the viewer's games whenever the service reports a change. */
export function useGameUpdates(): void {
  const dispatch = useDispatch();
  const userId = useAppSelector((state) => currentUser(state)?.userId);
  const accessToken = useAppSelector(liveToken);
  const [hasChannel, setHasChannel] = useState(false);

  useEffect(() => {
    if (!accessToken) return;
    const isThere = sendOperation(getGameUpdated, { userId }, authContext({ accessToken }), channel)
      // Subscribe unless the service says that there is nothing to hear. A failed call doesn't
      // matter, because the subscription tries again by itself.
      .then(
        ({ QUIZgetGameUpdate }) => !!QUIZgetGameUpdate,
        () => true,
      );
    return whileWanted(isThere, setHasChannel);
  }, [userId, accessToken]);

  const refresh = () => void dispatch(getGames());
  useSubscription(
    onGameUpdated,
    hasChannel ? { userId } : null,
    { next: refresh, back: refresh },
    anyEvent,
  );
}
