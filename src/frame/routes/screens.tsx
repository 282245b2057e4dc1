import type { ProfilePages } from '@/friends/profile/Profile';
import { lateView } from '@/ui/lateView';

/*
 * Every screen, by the name that the route tables use. The code of a `lateView` is loaded only
 * after the start. So nothing else in the frame may import such a screen: that would load its code
 * at once.
 */
export const IntroView = lateView(() => import('@/signin/username/IntroView'), 'IntroView');
export const ArtistFriendsView = lateView(
  () => import('@/voting/parts/ArtistFriendsView'),
  'ArtistFriendsView',
);
export const ArtistInfoNew = lateView(
  () => import('@/lineup/artist/ArtistInfoNew'),
  'ArtistInfoNew',
);
export const GameStateView = lateView(
  () => import('@/lineup/startField/GameStateView'),
  'GameStateView',
);
export const OffSeasonArtistInfoNew = lateView(
  () => import('@/lineup/artist/OffSeasonArtistInfoNew'),
  'OffSeasonArtistInfoNew',
);
export const PredictionStartView = lateView(
  () => import('@/predictions/start/PredictionStartView'),
  'PredictionStartView',
);
export const PredictionView = lateView(
  () => import('@/predictions/competition/PredictionView'),
  'PredictionView',
);
export const AvatarEditor = lateView(() => import('@/rewards/avatar/AvatarEditor'), 'AvatarEditor');
export const AccountRewardsView = lateView(
  () => import('@/rewards/rank/AccountRewardsView'),
  'AccountRewardsView',
);
export const ProfileStyleView = lateView(
  () => import('@/rewards/style/ProfileStyleView'),
  'ProfileStyleView',
);
export const AccountProfileSelectView = lateView(
  () => import('@/settings/menu/AccountProfileSelectView'),
  'AccountProfileSelectView',
);
export const AccountProfileView = lateView(
  () => import('@/settings/form/AccountProfileView'),
  'AccountProfileView',
);
export const AccountProfileTogglesView = lateView(
  () => import('@/settings/switches/AccountProfileTogglesView'),
  'AccountProfileTogglesView',
);
export const AccountProfilePushNotificationsView = lateView(
  () => import('@/settings/switches/AccountProfilePushNotificationsView'),
  'AccountProfilePushNotificationsView',
);
export const AccountProfileJuryView = lateView(
  () => import('@/settings/viewerGroup/AccountProfileJuryView'),
  'AccountProfileJuryView',
);
export const QuizRoot = lateView(() => import('@/quiz/QuizRoot'), 'QuizRoot');
export const InitFeed = lateView(() => import('@/feed/start/InitFeed'), 'InitFeed');
export const ProfileView = lateView(() => import('@/lineup/host/ProfileView'), 'ProfileView');
export const RezEduziView = lateView(() => import('@/cards/root/RezEduziView'), 'RezEduziView');
// Loaded together with the button on the start page that leads to it, and only while there is a
// survey.
export const SurveyView = lateView(() => import('@/settings/survey/views'), 'SurveyView', {
  prefetch: false,
});
export const FaqView = lateView(() => import('@/settings/faq/FaqView'), 'FaqView');
export const VoteView = lateView(() => import('@/voting/screen/VoteView'), 'VoteView');

/** Tabs of the profile that belong to other features. */
const profilePages: ProfilePages = {
  Groups: lateView(() => import('@/groups/list/UserGroupView'), 'UserGroupView', {
    meanwhile: null,
  }),
  Trophies: lateView(() => import('@/rewards/trophies/TrophiesTab'), 'TrophiesTab', {
    meanwhile: null,
  }),
};
const LateAccountView = lateView(() => import('@/friends/profile/AccountView'), 'AccountView');
export const AccountView = (props: { lastLocations?: string[] }) => (
  <LateAccountView {...props} pages={profilePages} />
);

export const GroupsRoot = lateView(() => import('@/groups/GroupsRoot'), 'GroupsRoot');

// Not a `lateView`: this is the first screen of a new viewer, who would have to wait for it.
export { SignInView } from '@/signin/welcome/SignInView';
