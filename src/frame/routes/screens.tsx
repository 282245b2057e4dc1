import { useAppSelector } from '@/core/store/useAppSelector';
import { Placeholder, placeholder } from './Placeholder';

/*
 * Every screen, under the name that the route tables know it by. One that is built is exported
 * from its feature here, and its placeholder goes.
 */
export { IntroView } from '@/signin/username/IntroView';
export { SignInView } from '@/signin/welcome/SignInView';
export { ArtistFriendsView } from '@/voting/parts/ArtistFriendsView';
export { ArtistInfoNew } from '@/lineup/artist/ArtistInfoNew';
export { GameStateView } from '@/lineup/startField/GameStateView';
export { OffSeasonArtistInfoNew } from '@/lineup/artist/OffSeasonArtistInfoNew';
export { ChatOverlay } from './ChatOverlay';
export { VoteView } from '@/voting/screen/VoteView';

export const PredictionStartView = placeholder('PredictionStartView');
export const PredictionView = placeholder('PredictionView');
export const RezEduziView = placeholder('RezEduziView');
export const QuizRoot = placeholder('QuizRoot');
export const ProfileView = placeholder('ProfileView');
export const AvatarEditor = placeholder('AvatarEditor');
export const AccountRewardsView = placeholder('AccountRewardsView');
export const ProfileStyleView = placeholder('ProfileStyleView');
export const AccountView = placeholder('AccountView');
export const AccountProfileView = placeholder('AccountProfileView');
export const AccountProfileSelectView = placeholder('AccountProfileSelectView');
export const AccountProfileTogglesView = placeholder('AccountProfileTogglesView');
export const AccountProfilePushNotificationsView = placeholder(
  'AccountProfilePushNotificationsView',
);
export const AccountProfileJuryView = placeholder('AccountProfileJuryView');
export const SurveyView = placeholder('SurveyView');
export const FaqView = placeholder('FaqView');
export const GroupsRoot = placeholder('GroupsRoot');

export function InitFeed() {
  const onStage = useAppSelector(({ app }) => app.state.current.onStage);
  const isOpen = useAppSelector(({ app }) => app.state.current.voting);
  return (
    <Placeholder name="InitFeed">
      {`Låt ${onStage} är på scen`}
      {isOpen ? 'Röstningen är öppen' : 'Röstningen är stängd'}
    </Placeholder>
  );
}
