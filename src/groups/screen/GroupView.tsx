/*
 * Shows one group's page at its route. `GroupView` picks the outcome: a redirect if the viewer is
 * leaving the group, a reading of their groups if the device doesn't list it, or else
 * `GroupScreen`. That screen holds the current tab and the state of the chat video, and passes
 * both down to the tabs and the video. What is read from the service goes through the store, from
 * which `useGroup` brings it back as a new `group`.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Navigate, useLocation, useParams } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { keepAsking } from '@/core/life/tries';
import { pathBefore } from '@/core/navigation/pathBefore';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useKept, useKeptHere } from '@/core/navigation/useKept';
import { useLinkWhileOpen } from '@/core/navigation/useLinkWhileOpen';
import { useReopensAt } from '@/core/navigation/useReopensAt';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { GroupChatVideo } from '@/livetv/parts/GroupChatVideo';
import { centred, PAGE_COLOR } from '@/ui/colorStyles';
import { TopTabs } from '@/ui/pages/TopTabs';
import { useKeptTab } from '@/ui/pages/useKeptTab';
import { Busy } from '@/ui/status/Busy';
import { P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { GroupChatView } from '../chat/GroupChatView';
import { MembersView } from '../members/MembersView';
import { colorOf } from '../parts/groupTheme';
import { useGroup } from '../parts/useGroup';
import { useProfiles } from '../parts/useProfiles';
import { StartView } from '../start/StartView';
import { getGroup, getMember } from '../state/groupActions';
import { groupPath, OWN_GROUPS } from '../state/groupPath';
import { isLeaving } from '../state/leaving';
import type { MatchedGroup } from '../state/matchGroupMembers';
import { isJoined } from '../state/membership';
import { GroupHeader } from './GroupHeader';

export interface GroupViewProps {
  /** The last paths, oldest first. */
  lastLocations?: string[];
}

/**
 * Reads the viewer's groups, and after them this group's members. If the device knows no members
 * yet, also reads them at once, without waiting for the list of groups.
 */
function useFreshMembers({ groupId, members }: MatchedGroup) {
  const dispatch = useDispatch();
  const reconnections = useReconnections('graphql');
  // Keeps the answer from the first drawing. If it followed `members`, the effect below would run
  // again as soon as the first members arrived.
  const [hadMembers] = useState(!!members?.length);
  useEffect(() => {
    const readMembers = () => dispatch(getGroup(groupId)).catch(() => {});
    if (!hadMembers) void readMembers();
    // The members are read whether the list of groups came or failed. A device without members
    // thus sends three requests: members and groups together, then members again. One that has
    // members sends two, one after the other.
    void dispatch(getMember()).then(readMembers, readMembers);
  }, [dispatch, groupId, hadMembers, reconnections]);
  // Looks up just the members that have no `userId` yet.
  useProfiles(members?.filter(({ userId }) => !userId));
}

interface ScreenProps {
  group: MatchedGroup;
  opensChat: boolean;
  leadsBack: boolean;
}

function GroupScreen({ group, opensChat, leadsBack }: ScreenProps) {
  const t = useTexts('group.menu');
  const goBack = useGoBack();
  // A setting that is missing counts as off, as does a missing user.
  const isVideoOff = useAppSelector((state) => currentUser(state)?.chatVideoVisible !== true);
  const { current: tab, onChange: setTab } = useKeptTab(opensChat ? 'Chat' : 'Start');
  /**
   * Whether the viewer has closed the video since the tab was opened. Until they close or open it,
   * their settings decide.
   */
  const [isFolded, setFolded] = useState<boolean>();
  // Hides the video for the chat without touching `isVideoHidden`, so `fullView` brings it back as
  // it was.
  const [isMinimised, setMinimised] = useState(false);
  useFreshMembers(group);

  const minimizeView = () => setMinimised(true);
  const fullView = () => setMinimised(false);
  // The viewer's own choice. It also sets `isMinimised`, so that a video opened here isn't still
  // hidden by an earlier `minimizeView`.
  const setIsVideoHidden = (isHidden: boolean) => {
    setMinimised(isHidden);
    setFolded(isHidden);
  };
  // Each change of tab forgets what the viewer did to the video. If their settings show it and
  // they closed it, `isFolded` goes from true to undefined, and it shows again when they come back
  // to the chat.
  const changeTab = useCallback(
    (name: string) => {
      setMinimised(false);
      setFolded(undefined);
      setTab(name);
    },
    [setTab],
  );
  const openChat = useCallback(() => changeTab('Chat'), [changeTab]);
  // For a link that arrives while this screen is open: one to the chat changes the tab, any other
  // leaves it alone.
  useLinkWhileOpen(() => opensChat && openChat());
  useReopensAt(groupPath(group.groupId) + (tab === 'Chat' ? '/isChat' : ''));
  // Needs `??` and not `||`: when the settings say off and the viewer has opened the video,
  // `isFolded` is false and must win over `isVideoOff`.
  const isVideoHidden = isFolded ?? isVideoOff;

  // `name` is what `tab` is compared with, so it stays the same in every language; only `label` is
  // translated.
  const tabs = [
    {
      name: 'Start',
      label: t('start', 'Start'),
      // The service refuses this tab's data to somebody who is only invited.
      content: isJoined(group) ? <StartView {...{ group, openChat }} /> : <View />,
    },
    {
      name: 'Chat',
      label: t('chat', 'Chatt'),
      badge: group.unreadMessages,
      content: <GroupChatView {...{ group, isVideoHidden, minimizeView, fullView }} />,
    },
    { name: 'Members', label: t('members', 'Medlemmar'), content: <MembersView group={group} /> },
  ];

  return (
    <View testID="group-screen" style={styles.screen}>
      {tab === 'Chat' ? (
        <GroupChatVideo {...{ group, isVideoHidden, setIsVideoHidden }} hidden={isMinimised} />
      ) : (
        <GroupHeader groupId={group.groupId} group={group.group} />
      )}
      <TopTabs
        tabs={tabs}
        current={tab}
        onChange={changeTab}
        color={colorOf(group.group?.color)}
        labelStyle={styles.label}
        badgeStyle={styles.badge}
      />
      {leadsBack && tab !== 'Chat' && <Theme.CloseButton onClickClose={goBack} />}
    </View>
  );
}

/**
 * A push message or a link may lead into a group that the device doesn't list yet, so this reads
 * the viewer's groups.
 */
function UnlistedGroup() {
  const t = useTexts('group.modal');
  const dispatch = useDispatch();
  const [isRead, setRead] = useState(false);
  // The effect returns what `keepAsking` returns, which React takes as its cleanup when the page
  // closes.
  useEffect(
    () =>
      keepAsking(
        () => dispatch(getMember()),
        () => setRead(true),
      ),
    [dispatch],
  );
  // If the reading finds the group, `GroupView` puts `GroupScreen` in this one's place. The text
  // below is for a group that is still not listed afterwards.
  if (!isRead) return <Busy style={styles.busy} />;
  const ended = t(
    'ended',
    'Gruppen {{group_name}} har raderats, eller så har du tagits bort från den.',
    { group_name: '' },
  );
  return (
    <View style={styles.ended}>
      <P style={styles.words}>{ended.replace('  ', ' ')}</P>
    </View>
  );
}

export function GroupView({ lastLocations = [] }: GroupViewProps) {
  const { groupId, isChat } = useParams();
  const { pathname } = useLocation();
  const group = useGroup(groupId);
  const isOver = useAppSelector((state) => isLeaving(state, groupId));
  const cameFromProfile = pathBefore(lastLocations, pathname).includes('account');
  // The button back to the profile. It must still be there when the viewer returns from the group's
  // settings or a member's profile.
  const [leadsBack] = useKept('leadsBack', cameFromProfile);
  useKeptHere('leadsBack', leadsBack);
  // Comes before the check for a missing group. Otherwise somebody who has just left could be told
  // that the group has ended.
  if (isOver) return <Navigate to={OWN_GROUPS} replace />;
  if (!group) return <UnlistedGroup key={groupId} />;
  // The key gives another group a new screen, so the video state and `hadMembers` don't carry over
  // from the last one.
  return <GroupScreen key={groupId} {...{ group, leadsBack }} opensChat={!!isChat} />;
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: PAGE_COLOR },
  busy: { ...centred, flex: 1 },
  ended: { ...centred, flex: 1, paddingHorizontal: rel(40), backgroundColor: PAGE_COLOR },
  words: { textAlign: 'center' },
  label: { fontSize: rel(18), lineHeight: rel(20) },
  badge: { top: 8, right: 'auto', left: '50%', marginLeft: -5 },
});
