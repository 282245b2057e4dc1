import type { ReactElement } from 'react';
import { View } from 'react-native';
import type { RouteObject } from 'react-router';

import { IndexRedirect } from './IndexRedirect';
import { LimboView } from './LimboView';
import { LockedDownView } from './LockedDownView';
import { SeasonsChangeView } from './SeasonsChangeView';
import { Redirect } from './Redirect';
import {
  AccountProfileJuryView,
  AccountProfilePushNotificationsView,
  AccountProfileSelectView,
  AccountProfileTogglesView,
  AccountProfileView,
  AccountRewardsView,
  AccountView,
  ArtistFriendsView,
  ArtistInfoNew,
  AvatarEditor,
  FaqView,
  GameStateView,
  GroupsRoot,
  InitFeed,
  IntroView,
  OffSeasonArtistInfoNew,
  PredictionStartView,
  PredictionView,
  ProfileStyleView,
  ProfileView,
  QuizRoot,
  RezEduziView,
  SignInView,
  SurveyView,
  VoteView,
} from './screens';

interface Inputs {
  /** A child without a guardian's approval. */
  isChild: boolean;
  hasStartOrder: boolean;
  competitionNr?: number;
  /** The last three paths, oldest first. */
  lastLocations: string[];
}

const redirect = (to: string) => <Redirect to={to} />;

/**
 * Every path of the app. A path without a row shows nothing. `closedToChildren.ts` says where a child
 * may go.
 */
export function routeTable({
  isChild,
  hasStartOrder,
  competitionNr,
  lastLocations,
}: Inputs): RouteObject[] {
  const predictions = (screen: ReactElement) => (hasStartOrder ? screen : redirect('/'));

  return [
    { path: '/', element: <IndexRedirect /> },
    { path: '/goDefault', element: redirect('/feed/init') },
    { path: '/signin', element: <SignInView /> },
    { path: '/login', element: <SignInView /> },
    { path: '/intro', element: <IntroView /> },
    { path: '/logout', element: <View /> },
    { path: '/limbo', element: <LimboView /> },
    { path: '/lockdown', element: <LockedDownView /> },
    { path: '/seasonschange', element: <SeasonsChangeView /> },

    { path: '/feed/init', element: <InitFeed /> },
    { path: '/feed', element: <InitFeed /> },
    { path: '/survey/:surveyId', element: <SurveyView /> },
    { path: '/vote/start', element: <VoteView start /> },
    { path: '/vote/:entryId', element: <VoteView /> },
    { path: '/vote', element: <VoteView /> },
    { path: '/prediction/start', element: predictions(<PredictionStartView />) },
    { path: '/prediction/:cid', element: predictions(<PredictionView />) },
    { path: '/prediction', element: redirect(`/prediction/${competitionNr}`) },
    { path: '/rezeduzi/*', element: <RezEduziView /> },
    { path: '/quiz/*', element: <QuizRoot /> },

    { path: '/gamestate/:seasonId?', element: <GameStateView /> },
    { path: '/artistfriends/:entryId?', element: <ArtistFriendsView isPage /> },
    { path: '/artistinfo/:entryId/:cid/:tab?', element: <ArtistInfoNew /> },
    { path: '/offseason_artistinfo/:entryId/:cid/:tab?', element: <OffSeasonArtistInfoNew /> },
    { path: '/profile/:profileId/:tab?', element: <ProfileView /> },

    { path: '/account/avatar/:section?', element: <AvatarEditor /> },
    { path: '/account/rewards/:levelup?', element: <AccountRewardsView /> },
    { path: '/account/theme', element: <ProfileStyleView /> },
    { path: '/account/profile', element: <AccountProfileView /> },
    { path: '/account/profile_select', element: <AccountProfileSelectView /> },
    { path: '/account/profile_settings', element: <AccountProfileTogglesView /> },
    {
      path: '/account/profile_push',
      element: <AccountProfilePushNotificationsView />,
    },
    { path: '/account/profile_jury', element: <AccountProfileJuryView /> },
    {
      path: '/account/:tab?',
      element: isChild ? (
        redirect('/account/profile_select')
      ) : (
        <AccountView lastLocations={lastLocations} />
      ),
    },
    { path: '/friend/:userId/:tab?', element: <AccountView /> },
    { path: '/groups/*', element: <GroupsRoot lastLocations={lastLocations} /> },
    { path: '/faq/:section?', element: <FaqView /> },
  ];
}
