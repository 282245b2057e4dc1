/*
 * Builds the flat list of routes used outside lockdown. `RoutesView` builds it anew at each
 * drawing with the viewer's current values and lets the router pick the screen. `pathRules` builds
 * it once, with fixed values, and reads just the two flags of the matching row. So the inputs may
 * change a row's element, but must never change its path or its flags.
 */
import type { ReactElement } from 'react';
import { View } from 'react-native';
import type { RouteObject } from 'react-router';

import { IndexRedirect, SignInOnce } from './IndexRedirect';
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
  SurveyView,
  VoteView,
} from './screens';

/**
 * What may differ between two drawings. These values reach elements only.
 */
interface Inputs {
  /** Whether the viewer sees the reduced app for children. */
  isChild: boolean;
  /**
   * While this is false, `/prediction/start` and `/prediction/:cid` lead to `/`.
   */
  hasStartOrder: boolean;
  /**
   * Fills in the target of `/prediction`: with 4, it leads to `/prediction/4`.
   */
  competitionNr?: number;
  /** The last three paths, oldest first. */
  lastLocations: string[];
}

/**
 * The router hands back the matched route object itself, so `pathRules` finds these extra fields
 * on it. A row without `openToChildren` is closed to a child, so a new path starts out closed.
 */
type Row = RouteObject & {
  /** true hides the app's bar. A list hides it only on the listed paths below this one. */
  withoutBar?: true | string[];
  /** A child may go there before a guardian has agreed, because nobody else can be met there. */
  openToChildren?: true;
};

/**
 * Only makes the element. The move happens when the router draws it, so building the table
 * navigates nowhere.
 */
const redirect = (to: string) => <Redirect to={to} />;

/** Every path of the app, and how its screen behaves. Any other path leads home. */
export function routeTable({
  isChild,
  hasStartOrder,
  competitionNr,
  lastLocations,
}: Inputs): Row[] {
  const predictions = (screen: ReactElement) => (hasStartOrder ? screen : redirect('/'));
  // Shared by `/account` and `/account/:tab`. A child's redirect doesn't run in a circle, because
  // `/account/profile_select` has a row of its own, and a fixed segment beats `:tab`.
  const account = isChild ? (
    redirect('/account/profile_select')
  ) : (
    <AccountView lastLocations={lastLocations} />
  );

  // The router ranks rows by how specific they are, so `/vote/start` beats `/vote/:entryId`
  // wherever it stands, and `*` comes last. Case is ignored unless a row says otherwise: a new
  // fixed path below `/account` that differs from a tab only in capitals needs `caseSensitive`,
  // too. For a list in `withoutBar`, the whole rest of the path has to match: `/quiz/game/q1`
  // leaves `/game/q1`, which fits `/game/:gameId` and hides the bar, while `/quiz` leaves `/`,
  // which fits nothing and keeps it.
  return [
    { path: '/', element: <IndexRedirect />, withoutBar: true, openToChildren: true },
    { path: '/goDefault', element: redirect('/feed/init'), openToChildren: true },
    { path: '/signin', element: <SignInOnce />, openToChildren: true },
    { path: '/login', element: <SignInOnce />, withoutBar: true, openToChildren: true },
    { path: '/intro', element: <IntroView />, withoutBar: true, openToChildren: true },
    { path: '/logout', element: <View />, openToChildren: true },
    { path: '/limbo', element: <LimboView />, openToChildren: true },
    { path: '/lockdown', element: <LockedDownView />, openToChildren: true },
    {
      path: '/seasonschange',
      element: <SeasonsChangeView />,
      withoutBar: true,
      openToChildren: true,
    },

    { path: '/feed/init', element: <InitFeed />, openToChildren: true },
    { path: '/feed', element: <InitFeed />, openToChildren: true },
    { path: '/survey/:surveyId', element: <SurveyView />, withoutBar: true },
    { path: '/vote/start', element: <VoteView start />, openToChildren: true },
    { path: '/vote/:entryId', element: <VoteView />, openToChildren: true },
    { path: '/vote', element: <VoteView />, openToChildren: true },
    { path: '/prediction/start', element: predictions(<PredictionStartView />) },
    { path: '/prediction/:cid', element: predictions(<PredictionView />) },
    { path: '/prediction', element: redirect(`/prediction/${competitionNr}`) },
    { path: '/rezeduzi/*', element: <RezEduziView /> },
    { path: '/quiz/*', element: <QuizRoot />, withoutBar: ['/game/:gameId'] },

    { path: '/gamestate/:seasonId?', element: <GameStateView />, openToChildren: true },
    { path: '/artistfriends/:entryId?', element: <ArtistFriendsView isPage /> },
    { path: '/artistinfo/:entryId/:cid/:tab?', element: <ArtistInfoNew />, openToChildren: true },
    {
      path: '/offseason_artistinfo/:entryId/:cid/:tab?',
      element: <OffSeasonArtistInfoNew />,
      openToChildren: true,
    },
    { path: '/profile/:profileId/:tab?', element: <ProfileView />, openToChildren: true },

    { path: '/account/avatar/:section?', element: <AvatarEditor />, withoutBar: true },
    { path: '/account/rewards/:levelup?', element: <AccountRewardsView /> },
    { path: '/account/theme', element: <ProfileStyleView />, withoutBar: true },
    {
      path: '/account/profile',
      // With a capital letter, "/account/Profile" is a tab of the viewer's profile.
      caseSensitive: true,
      element: <AccountProfileView />,
      withoutBar: true,
    },
    {
      path: '/account/profile_select',
      element: <AccountProfileSelectView />,
      withoutBar: true,
      openToChildren: true,
    },
    { path: '/account/profile_settings', element: <AccountProfileTogglesView />, withoutBar: true },
    {
      path: '/account/profile_push',
      element: <AccountProfilePushNotificationsView />,
      withoutBar: true,
    },
    { path: '/account/profile_jury', element: <AccountProfileJuryView />, withoutBar: true },
    { path: '/account', element: account, openToChildren: true },
    { path: '/account/:tab', element: account },
    { path: '/friend/:userId/:tab?', element: <AccountView /> },
    {
      path: '/groups/*',
      element: <GroupsRoot lastLocations={lastLocations} />,
      withoutBar: [
        '/create',
        '/templates',
        '/details',
        '/addmembers',
        '/chat',
        '/:groupId/settings',
      ],
    },
    { path: '/faq/:section?', element: <FaqView />, withoutBar: true, openToChildren: true },
    { path: '*', element: <IndexRedirect /> },
  ];
}
