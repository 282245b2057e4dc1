/*
 * Draws the header of the predictions' start page from the viewer's score in the store. The score
 * may be missing, so each part has its own fallback: a badge chosen for `undefined`, a text
 * instead of the place, and 0 points. `useOwnResult` keeps the score up to date, and the info
 * button opens a dialog through the store.
 */
import { StyleSheet, View } from 'react-native';

import { headRoom, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { bigNumber } from '@/core/values/numbers';
import { centred } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { openDialog } from '@/ui/modal/BoxDialog';
import { Image } from '@/ui/pictures/Image';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { Title } from '@/ui/text/FirstHeading';
import { B, H1, Small } from '@/ui/text/textStyles';
import { useJuryColors } from '@/ui/theme/useJury';
import { badgeOf, badgeTitle } from '../parts/predictionBadges';
import { PredictionScoreBadge } from '../parts/PredictionScoreBadge';
import { Score } from '../parts/Score';
import { useOwnResult } from '../parts/useResults';
import { scoredUpTo } from '../state/cardCompetitions';
import { getUserScore } from '../state/selectors';
import { InfoDialog } from './InfoDialog';

/**
 * The viewer's badge, place and points. If these don't include the latest result yet, the app asks
 * for them again and again.
 */
export function TopSection() {
  const dispatch = useDispatch();
  // Without a prefix here, the keys below must be full paths.
  const t = useTexts();
  const { main } = useJuryColors();
  const score = useAppSelector(getUserScore);
  // Gets the id of the latest scored competition, or 0 if there is none, as the mark that the
  // viewer's result must reach.
  useOwnResult(useAppSelector(scoredUpTo));

  // Later siblings are painted over earlier ones, so the image and its shade must come before the
  // texts. The badge picture is hidden from screen readers because the heading above it already
  // gives its title. A position of 0 is turned into `undefined` before it is formatted, so it
  // isn't passed on as a real place.
  return (
    <View style={[styles.header, { borderBottomColor: main }]}>
      <Image source={badgeOf(score?.badge).bg} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={styles.shade}>
        <VerticalGradient color="#000000" from={0} to={0.8} />
      </View>
      <Title>{t('prediction.add.menu_prediction', 'Tippa')}</Title>
      <H1 white>{badgeTitle(score?.badge)}</H1>
      <View aria-hidden>
        <PredictionScoreBadge badge={score?.badge} />
      </View>
      <View style={styles.foot}>
        <View>
          <Small style={styles.label}>{t('prediction.start_header.placement', 'PLACERING')}</Small>
          <B white style={score ? styles.place : styles.noPlace}>
            {score
              ? bigNumber(score.position || undefined)
              : t('prediction.start_header.no_placement', 'Ingen placering än')}
          </B>
        </View>
        <Score points={score?.total ?? 0} size={rel(26)} color="white" />
      </View>
      <Pressable
        role="button"
        aria-label="info"
        hitSlop={8}
        onPress={() => dispatch(openDialog(<InfoDialog />))}
        style={styles.info}
      >
        <RenderIcon name="info" size={20} />
      </Pressable>
    </View>
  );
}

/**
 * The height of 260 includes the padding, so a larger `headRoom` leaves less space for the
 * content. `info` adds `headRoom` itself, because the parent's padding doesn't move an absolutely
 * placed child. With its `hitSlop` of 8 on each side, the 40-wide button reacts over a width of
 * 56.
 */
const styles = StyleSheet.create({
  header: {
    ...centred,
    height: 260,
    gap: 6,
    paddingTop: headRoom,
    paddingBottom: 16,
    borderBottomWidth: 4,
    backgroundColor: '#14183f',
  },
  shade: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 90 },
  foot: {
    position: 'absolute',
    left: rel(20),
    right: rel(20),
    bottom: 12,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
  },
  label: { fontSize: 11 },
  place: { fontSize: rel(26) },
  noPlace: { fontSize: Math.max(14, rel(18)) },
  info: {
    ...centred,
    position: 'absolute',
    top: 20 + headRoom,
    right: 15,
    width: 40,
    height: 40,
    borderRadius: 20,
    backgroundColor: 'white',
  },
});
