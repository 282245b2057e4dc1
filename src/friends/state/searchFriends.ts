import { submitSearchFriends } from '@/backend/accounts/profileClient';
import { forViewer } from '@/backend/user/forViewer';
import * as v from '@/core/shapes';
import { createTurns } from '@/core/values/lateAnswers';
import { onSearch, onSearchResult, resetSearch } from './friendsSlice';
import { people } from './people';

const searchAnswer = v.object({ results: v.nullish(people) });

const turns = createTurns();

/**
 * Finds others by their name. Resolves with an action whose `data` are the results of this call, or
 * with `undefined` if it fails. Only the results of the latest search are stored.
 */
export const searchFriends = (text: string) =>
  forViewer(async (dispatch, _getState, user) => {
    const turn = turns.draw();
    dispatch(onSearch());
    const answer = await submitSearchFriends(text, user, searchAnswer).catch(() => undefined);
    const found =
      answer &&
      onSearchResult((answer.results ?? []).filter(({ userId }) => userId !== user.userId));
    if (turn.isLatest()) dispatch(found ?? resetSearch());
    return found;
  });
