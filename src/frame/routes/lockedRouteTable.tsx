import { View } from 'react-native';
import type { RouteObject } from 'react-router';

import { LimboView } from './LimboView';
import { LockedDownView } from './LockedDownView';
import { SeasonsChangeView } from './SeasonsChangeView';
import { Redirect } from './Redirect';
import { IntroView, SignInView, VoteView } from './screens';

interface Inputs {
  isSignedIn: boolean;
  /** Whether a competition is on air and its start order is published. */
  canVote: boolean;
}

/** During lockdown these paths show the vote screen, even while `canVote` is false. */
const VOTE_INSTEAD = [
  '/survey/:surveyId',
  '/feed/init',
  '/quiz',
  '/feed',
  '/rezeduzi',
  '/artists/:contestantId?',
  '/artistfriends/:entryId?',
  '/artistinfo/:entryId/:cid/:tab?',
  '/offseason_artistinfo/:entryId/:cid/:tab?',
  '/profile/:profileId/:tab?',
  '/prediction/start',
  '/prediction/:cid',
  '/account/avatar',
  '/account/avatar/:section?',
  '/account/profile',
  '/account/profile_select',
  '/account/rewards/:levelup?',
  '/account/profile_push',
  '/account/profile_jury',
  '/account/theme',
  '/account/:tab?',
  '/friend/:userId/:tab?',
  '/gamestate/:competitionId?',
  '/faq/:section?',
  '/groups',
];

/** The screens during lockdown, which leaves the services free for the votes. */
export function lockedRouteTable({ isSignedIn, canVote }: Inputs): RouteObject[] {
  const home = canVote ? '/vote/start' : '/lockdown';
  return [
    { path: '/', element: <Redirect to={isSignedIn ? home : '/login'} /> },
    { path: '/login', element: <SignInView /> },
    { path: '/intro', element: <IntroView /> },
    { path: '/lockdown', element: <LockedDownView /> },
    { path: '/vote/start', element: <VoteView start /> },
    { path: '/vote/:entryId', element: <VoteView /> },
    { path: '/vote', element: <VoteView /> },
    { path: '/logout', element: <View /> },
    { path: '/limbo', element: <LimboView /> },
    { path: '/seasonschange', element: <SeasonsChangeView /> },
    ...VOTE_INSTEAD.map((path) => ({ path, element: <VoteView start /> })),
    // A push message can name any path. On an empty screen the viewer would be stuck, because there
    // is no bar during lockdown.
    { path: '*', element: canVote ? <VoteView start /> : <LockedDownView /> },
  ];
}
