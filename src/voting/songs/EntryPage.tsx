import { memo, useState } from 'react';
import { useLocation } from 'react-router';

import { viewerIsMinor } from '@/backend/user/isMinor';
import { keep, keptAt } from '@/core/navigation/useKept';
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
  /** Whether this page is the one on the screen, and not sliding out. */
  isCurrent: boolean;
}

/** The open tab of a song's page: the first one or, after going back, the one that was left. */
function useSongTab(isCurrent: boolean) {
  const { key } = useLocation();
  const [shown, show] = useState<{ visit?: string; tab?: string }>({});
  // The page may still be mounted when a link leads to it, or when the viewer turns back to it. So
  // look again then, but leave the tab alone while the page slides out.
  const visit = isCurrent ? key : undefined;
  if (shown.visit !== visit) show({ visit, tab: visit ? keptAt(visit)?.songTab : shown.tab });
  const onChange = (tab: string) => {
    show({ visit, tab });
    keep(key, 'songTab', tab);
  };
  return { current: shown.tab, onChange };
}

/** The part below an entry's header: its heart and, except for children, the friends' hearts. */
export const EntryPage = memo(function EntryPage({ competition, entry, isCurrent }: Props) {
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
  const tabs = isChild ? [vote] : [vote, friendsVotes];
  return <TopTabs tabs={tabs} color={main} {...useSongTab(isCurrent)} />;
});
