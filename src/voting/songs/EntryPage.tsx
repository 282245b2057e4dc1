import { memo } from 'react';

import { viewerIsMinor } from '@/backend/user/isMinor';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { TopTabs } from '@/ui/pages/TopTabs';
import { useJuryColors } from '@/ui/theme/useJury';
import { EntryFriendsVotesView } from './EntryFriendsVotesView';
import { EntryVoteView } from '../heart/EntryVoteView';
import type { VoteCompetition, VoteEntry } from '../state/voteCompetition';

interface Props {
  competition: VoteCompetition;
  entry: VoteEntry;
}

/** The part below an entry's header: its heart and, except for children, the friends' hearts. */
export const EntryPage = memo(function EntryPage({ competition, entry }: Props) {
  const t = useTexts('vote.vote');
  const isChild = useAppSelector(viewerIsMinor);
  const { main } = useJuryColors();
  const vote = {
    name: `${entry.entry_id}vote`,
    label: t('menu_vote', 'Rösta'),
    content: <EntryVoteView competition={competition} entry={entry} />,
  };
  const friendsVotes = {
    name: `${entry.entry_id}friendsVotes`,
    label: t('menu_friends', 'Vänners röster'),
    content: <EntryFriendsVotesView entryId={entry.entry_id} rounds={entry.rounds} />,
  };
  return <TopTabs tabs={isChild ? [vote] : [vote, friendsVotes]} color={main} />;
});
