/*
 * Puts together the screen of a viewer's rank: a large star, a greeting or the progress bar, cards
 * with rewards, and an explanation that can be unfolded. The rewards depend on two parts of the
 * store. First the avatar's parts are fetched if there are none, and only when they are there does
 * `levels` take the rewards from the rank table. That in turn starts the unlocking of trophies and
 * fills the cards, which look up their level with `rewardsAt`.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useParams } from 'react-router';

import { currentUser } from '@/backend/user/currentUser';
import { headRoom, isPhone, navigationHeight, rel } from '@/core/deviceMetrics';
import { useReconnections } from '@/core/life/reconnections';
import { useGoBack } from '@/core/navigation/useGoBack';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { CrossButton } from '@/ui/controls/CrossButton';
import { Pressable } from '@/ui/controls/Pressable';
import { Image } from '@/ui/pictures/Image';
import { B, H1, P } from '@/ui/text/textStyles';
import { PulseDisplay } from '../parts/PulseDisplay';
import { RankStar } from '../parts/RankStar';
import { getAvatarList } from '../state/avatar/avatarActions';
import { ownRank, unlockRankTrophies } from '../state/ranks';
import { Card, RewardCard } from './RewardCard';

/**
 * The viewer's rank, and what the next one will unlock. If the path has the parameter `levelup`,
 * also what the viewer's new rank has unlocked.
 */
export function AccountRewardsView() {
  const t = useTexts('profile.about_rank');
  const dispatch = useDispatch();
  // Used only as a dependency of the effect that fetches the parts: when it changes, a fetch that
  // brought nothing is tried again.
  const reconnections = useReconnections('palvo');
  const goBack = useGoBack();
  const hasRisen = !!useParams().levelup;
  // May be undefined, for example without a current user. PulseDisplay then falls back to rank 1
  // with no points.
  const standing = useAppSelector((state) => currentUser(state)?.rank);
  const rank = useAppSelector(ownRank);
  // Selects a boolean rather than the list, so the value changes only when the list goes from
  // empty to filled or back, not with each new list.
  const hasParts = useAppSelector(({ avatar }) => avatar.avatarParts.length > 0);
  // Without the avatar's parts, an outfit among the rewards can't be drawn.
  const levels = useAppSelector(({ pulse }) => (hasParts ? pulse.ranks.rewards : undefined));
  const [isNextOpen, setNextOpen] = useState(false);
  const [isExplained, setExplained] = useState(false);
  const page = useRef<ScrollView>(null);

  // Nothing is fetched if the parts are already in the store. While they are missing, each change
  // of `reconnections` starts another attempt.
  useEffect(() => {
    if (!hasParts) void dispatch(getAvatarList());
  }, [dispatch, hasParts, reconnections]);
  // Waits for `levels`, and so for the avatar's parts too. It runs again if the rank changes while
  // the screen is open.
  useEffect(() => {
    if (levels) dispatch(unlockRankTrophies());
  }, [dispatch, levels, rank]);

  // Gives an empty list while the levels aren't there, when the table has no entry for the level,
  // and when the entry has no rewards. At rank 4 the cards ask for level 5, and after a rise for
  // level 4 too. At the highest rank in the table, the card for the next level therefore gets an
  // empty list.
  const rewardsAt = (level: number) => levels?.find(({ r }) => r === level)?.rewards ?? [];

  // After a rise, the card for the next level gets an `open` callback until it has been called, so
  // the new rewards come first. Without a rise it gets none from the start. The scroll to the
  // explanation waits for `onLayout`, because at the time of the press the page doesn't have its
  // new height yet, and `scrollToEnd` would stop at the old end.
  return (
    <View style={styles.screen}>
      <Image
        source={require('@/assets/img/account/levelup_bg_big.jpg')}
        contentFit="cover"
        style={styles.party}
      />
      <View style={styles.top}>
        <RankStar rank={rank} size={rel(140)} />
        {hasRisen ? (
          <H1 white style={styles.greeting}>
            {t('congratulations', 'Grattis till din nya nivå!')}
          </H1>
        ) : (
          <PulseDisplay big data={standing} />
        )}
      </View>
      <ScrollView ref={page} contentContainerStyle={styles.cards}>
        {hasRisen && <RewardCard headline={t('rewards', 'Nu har du:')} rewards={rewardsAt(rank)} />}
        <RewardCard
          headline={t('next_level', 'På nästa nivå:')}
          rewards={rewardsAt(rank + 1)}
          open={hasRisen && !isNextOpen ? () => setNextOpen(true) : undefined}
        />
        <Pressable
          role="button"
          aria-expanded={isExplained}
          onPress={() => setExplained(!isExplained)}
        >
          <B white style={styles.link}>
            {t('how_work', 'Hur fungerar Vovaruziro?')}
          </B>
        </Pressable>
        {isExplained && (
          // The explanation opens below the edge of the screen, where nobody would see it.
          <View onLayout={() => page.current?.scrollToEnd()}>
            <Card headline={t('rank_info_hl', 'Så fungerar Vovaruziro')}>
              <P style={styles.explanation}>
                {t(
                  'rank_info',
                  'I appen kan du göra olika saker som ger poäng. Ju fler poäng du samlar ihop desto högre Vovaruziro kommer du att få. Varje gång du når en ny nivå får du nya, roliga grejer. Det kan vara ett nytt tema till din profilsida eller nya kläder och designval till din avatar.\n\nAtt välja favoritlåt eller skapa en avatar ger bara poäng en gång. Andra saker, som att tippa eller rösta, ger poäng för varje program. Och sen finns det aktiviteter som genererar en viss poäng varje dag, till exempel att spela quiz eller hämta samlarkort.',
                )}
              </P>
            </Card>
          </View>
        )}
      </ScrollView>
      <CrossButton onPress={goBack} style={styles.close} />
    </View>
  );
}

/**
 * The party picture is positioned absolutely and comes first, so everything else lies over it.
 * `cards` has the same width and maximum as the large PulseDisplay, which keeps their edges in
 * line. Its bottom padding includes the height of the navigation, so the end of the page can be
 * scrolled clear of it. The explanation has a smallest size: where rel(16) comes to 11, the font
 * stays at 13.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  party: {
    position: 'absolute',
    top: 0,
    width: '100%',
    height: isPhone ? rel(330) + headRoom : 600,
  },
  top: {
    alignItems: 'center',
    gap: rel(14),
    paddingTop: rel(isPhone ? 48 : 150) + headRoom,
    paddingBottom: rel(20),
  },
  greeting: { paddingHorizontal: rel(20), fontSize: rel(28) },
  cards: {
    alignSelf: 'center',
    width: '90%',
    maxWidth: rel(390),
    gap: rel(14),
    paddingBottom: navigationHeight + rel(40),
  },
  link: { padding: 10, fontSize: rel(18), textAlign: 'center', textDecorationLine: 'underline' },
  explanation: {
    fontSize: Math.max(13, rel(16)),
    lineHeight: Math.max(18, rel(22)),
    textAlign: 'left',
  },
  close: {
    position: 'absolute',
    top: rel(20) + headRoom,
    right: rel(20),
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 999,
    backgroundColor: 'white',
  },
});
