/*
 * Shows the viewer's own profile when the route has no user id, and another person's when it has
 * one. The own profile is drawn from the signed-in user in the store. Another person's waits until
 * the lookup has put a record there, with a busy sign meanwhile. Both give `Profile` a key made
 * from the person and the visit or tab, so that a change of either builds it anew with its first
 * tab.
 */
import { useEffect, useState } from 'react';
import { NavigationType, useLocation, useNavigationType, useParams } from 'react-router';

import { getContentType, TrackView } from '@/backend/accounts/tracking';
import { currentUser } from '@/backend/user/currentUser';
import { useReconnections } from '@/core/life/reconnections';
import { pathBefore } from '@/core/navigation/pathBefore';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useLinkWhileOpen } from '@/core/navigation/useLinkWhileOpen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { getFriendsPredictions } from '@/predictions/state/fetchPredictions';
import { checkForAchievements } from '@/rewards/state/achievements';
import { getUserAttentions } from '@/settings/state/getUserAttentions';
import { lookForAnswer } from '../state/getFriends';
import { Busy } from '@/ui/status/Busy';
import { Theme } from '@/ui/theme/Theme';
import { personOf } from '../state/selectors';
import { Profile, type ProfilePages } from './Profile';
import { useLookup } from './useLookup';

interface Props {
  pages: ProfilePages;
  /** The last paths, oldest first. */
  lastLocations?: string[];
}

/** After a visit to a friend or a group, the profile opens at the list of friends or groups. */
function tabAfter(lastLocations: string[], here: string): string | undefined {
  // After '/friend/otto' this gives 'Friends', after '/groups/7' 'Groups', and after other paths
  // undefined, so that the caller can fall back to the tab in the address.
  const before = pathBefore(lastLocations, here);
  if (before.includes('/friend')) return 'Friends';
  return before.includes('/groups') ? 'Groups' : undefined;
}

function OwnProfile({ pages, lastLocations = [] }: Props) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('friends');
  const { tab } = useParams();
  const { pathname, key } = useLocation();
  const user = useAppSelector(currentUser);
  const requests = useAppSelector((state) => getUserAttentions(state).requests);
  const invitations = useAppSelector((state) => getUserAttentions(state).groups);
  // The router also reports Pop for the first location it loads, so there too the tab in the
  // address is only the fallback.
  const isBack = useNavigationType() === NavigationType.Pop;
  // A link that names a tab opens that tab. But if the viewer goes back to this page, the choice of
  // `tabAfter` comes first.
  const [visit, begin] = useState(() => ({
    key,
    tab: tab && !isBack ? tab : (tabAfter(lastLocations, pathname) ?? tab),
  }));
  // The new location key becomes part of the key of `Profile`, which is what makes an open profile
  // jump to the linked tab. A link without a tab leaves the visit as it is.
  useLinkWhileOpen(() => tab && begin({ key, tab }));

  useEffect(() => {
    void dispatch(getFriendsPredictions());
    void dispatch(checkForAchievements({}, 'start'));
  }, [dispatch, reconnections]);

  return (
    user && (
      <Profile
        key={`${user.userId}/${visit.key}`}
        me
        firstTab={visit.tab}
        {...{ user, pages, requests, invitations }}
      />
    )
  );
}

function OthersProfile({ pages, userId }: Props & { userId: string }) {
  const goBack = useGoBack();
  const dispatch = useDispatch();
  const reconnections = useReconnections('friends');
  const { tab } = useParams();
  const isKnown = useLookup(userId);
  // If the viewer goes on to another person's profile, the first profile stays on the screen until
  // the second is loaded.
  const [shown, show] = useState({ userId, tab, firstTab: tab });
  // State is set during rendering here, so React renders again before it draws the children.
  // `show` makes the condition false, which ends the loop.
  if (isKnown && (shown.userId !== userId || shown.tab !== tab)) {
    // From vera to otto, `firstTab` becomes undefined; from one tab of vera to another, it is the
    // new tab.
    show({ userId, tab, firstTab: shown.userId === userId ? tab : undefined });
  }
  const user = useAppSelector((state) => personOf(state, shown.userId));
  const [shownId, relation] = [user?.userId, user?.state];

  // `relation` is a dependency so that the predictions are fetched again when, say, a request
  // turns into a friendship. Without a record there is nothing to fetch for yet.
  useEffect(() => {
    if (shownId) void dispatch(getFriendsPredictions());
  }, [dispatch, shownId, relation, reconnections]);

  // Takes the id from the route and not the shown one, so it needn't wait for the lookup.
  useEffect(() => void dispatch(lookForAnswer(userId)), [dispatch, userId, reconnections]);

  const key = `${shown.userId}/${shown.tab}`;
  if (user)
    return <Profile key={key} me={false} user={user} pages={pages} firstTab={shown.firstTab} />;
  // The button to close is there as well, so that the viewer can leave before the person is
  // loaded.
  return (
    <>
      <Busy size={100} asLayer />
      <Theme.CloseButton onClickClose={goBack} />
    </>
  );
}

export function AccountView(props: Props) {
  const { userId } = useParams();
  // Runs again for another person, but not for another tab of the same one.
  useEffect(() => TrackView('profilsida', getContentType('my-account')), [userId]);
  return userId ? <OthersProfile {...props} userId={userId} /> : <OwnProfile {...props} />;
}
