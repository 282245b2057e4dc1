/*
 * Draws the viewer's prediction in a view outside the screen and makes a JPEG of it on request.
 * The images inside announce their loading through `Arrivals`, and `getData` waits for them before
 * it captures the view. Lengths are planned in the pixels of the finished picture and converted
 * with `capture.unitsPerPixel`, so the layout fits the picture on each device. The parent decides
 * when to capture, by calling `getData` through the ref.
 */
import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { currentUser } from '@/backend/user/currentUser';
import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useTexts } from '@/core/texts/texts';
import { isSequential } from '@/core/values/collections';
import { wait } from '@/core/values/wait';
import { capture } from '@/device/share/capture';
import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import { baseColors } from '@/ui/colorStyles';
import { AvatarImage } from '@/ui/people/AvatarImage';
import { Arrivals, Image } from '@/ui/pictures/Image';
import { B } from '@/ui/text/textStyles';
import { juryBackgrounds } from '@/ui/theme/juryBackgrounds';
import { CompetitionLayout } from '../parts/CompetitionLayout';
import { PredictionItem } from '../parts/PredictionItem';
import { PredictionScoreBadge } from '../parts/PredictionScoreBadge';
import { Score } from '../parts/Score';
import { slotOf } from '../parts/slotOf';
import type { MarkedPrediction } from '../state/records';
import { getUserScore } from '../state/selectors';
import { correctCount, isComplete, pointsOf } from '../state/slots';

export interface SharePictureHandle {
  /** The address of the picture; false if it can't be made. */
  getData(): Promise<string | false>;
}

interface Props {
  competition: CompetitionDetails;
  prediction: MarkedPrediction;
  ref: Ref<SharePictureHandle>;
}

/** The size of a "story" in social media, which fills a phone's screen. In pixels. */
const PICTURE = { width: 1080, height: 1920, quality: 0.9 };
/**
 * After this time `getData` gives up and returns false, rather than a picture with gaps.
 */
const LONGEST_WAIT_FOR_PICTURES = 15_000;
/** How long to wait once all pictures have loaded: they are drawn a few frames later. */
const DRAWING_TIME = 100;

/**
 * Use this instead of plain `rel` for lengths inside the picture. The picture's own width and
 * height are multiplied by `unitsPerPixel` too, so a length without it would be out of proportion.
 */
const size = (design: number) => rel(design) * capture.unitsPerPixel;
/**
 * 59% of the picture's width: 0.59 × 1080 = 637.2 pixels, converted to layout units.
 */
const CARD_WIDTH = 0.59 * PICTURE.width * capture.unitsPerPixel;

/** The viewer's prediction as a picture to share. It is drawn outside the screen. */
export function SharePicture({ competition, prediction, ref }: Props) {
  const user = useAppSelector(currentUser);
  const badge = useAppSelector((state) => getUserScore(state)?.badge);
  const view = useRef<View>(null);
  // State without a setter: the same set lasts as long as the component, and adding a promise to
  // it causes no redraw.
  const [arrivals] = useState(() => new Set<Promise<void>>());

  useImperativeHandle(ref, () => ({
    async getData() {
      // `Promise.all` resolves with an array and `wait` doesn't, so `Array.isArray` below tells
      // which came first. With no promises in the set, the array is empty and still counts as
      // whole.
      const isWhole = await Promise.race([Promise.all(arrivals), wait(LONGEST_WAIT_FOR_PICTURES)]);
      await wait(DRAWING_TIME);
      // Checked after the last wait, because the view is null if the dialog was closed in the
      // meantime.
      if (!Array.isArray(isWhole) || !view.current) return false;
      // A failed capture becomes false like the other failures, so a caller has one value to
      // check. `as const` keeps the type at false instead of boolean.
      return capture.jpeg(view.current, PICTURE).catch(() => false as const);
    },
  }));

  // A user without a jury, or with a number that has no background, gets background 0.
  const background = juryBackgrounds[user?.jury ?? 0] ?? juryBackgrounds[0];
  // `collapsable={false}` is needed because React Native may leave a view that only does layout
  // out of the native tree, and then there would be nothing to capture. The view is moved away
  // rather than hidden, since it must really be drawn. `aria-hidden` keeps screen readers from
  // reading it out.
  return (
    <View aria-hidden testID="sharePicture" style={styles.away}>
      <Arrivals value={arrivals}>
        <View ref={view} collapsable={false} style={styles.picture}>
          <Image source={background.half} contentFit="cover" style={StyleSheet.absoluteFill} />
          <View style={styles.person}>
            <AvatarImage
              me
              shareProfile
              source={user?.profileImage}
              style={styles.avatar}
              containerStyle={styles.disc}
            />
            <B numberOfLines={1} style={styles.name}>
              {user?.username}
            </B>
            <PredictionScoreBadge badge={badge} style={styles.badge} />
          </View>
          <SharePredictionLayout competition={competition} prediction={prediction} />
        </View>
      </Arrivals>
    </View>
  );
}

function SharePredictionLayout({ competition, prediction }: Omit<Props, 'ref'>) {
  const t = useTexts('prediction.add');
  // The heading "Resultat" and the score need all three: a closed competition, a marked result and
  // a complete prediction. Otherwise the card shows just the competition's name.
  const isScored =
    !competition.predictionOpen &&
    prediction.result.length > 0 &&
    isComplete(prediction, competition);
  const digit = isSequential(competition.positions);
  // The layout's width is the card's width less its padding on both sides, so `size(14)` here must
  // match `paddingHorizontal` in `styles.card`. The squares don't animate, because the capture
  // holds a single moment.
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <B style={styles.title}>
          {isScored ? `${t('result', 'Resultat')} ${competition.name}` : competition.name}
        </B>
        {isScored && (
          <Score correct={correctCount(prediction)} points={pointsOf(prediction)} size={size(44)} />
        )}
      </View>
      <CompetitionLayout
        isShare
        competition={competition}
        width={CARD_WIDTH - 2 * size(14)}
        size={size}
        square={(place, side, hiddenExtra) => (
          <PredictionItem
            {...slotOf(competition, prediction, place)}
            {...{ side, hiddenExtra, digit }}
            dontAnimate
            smallBadge
          />
        )}
      />
    </View>
  );
}

/**
 * `away` is positioned absolutely, so the picture takes no room in the dialog that contains it,
 * and it receives no touches.
 */
const styles = StyleSheet.create({
  away: { position: 'absolute', left: -3000, top: -3000, pointerEvents: 'none' },
  picture: {
    width: PICTURE.width * capture.unitsPerPixel,
    height: PICTURE.height * capture.unitsPerPixel,
    alignItems: 'center',
    gap: size(40),
    paddingTop: size(40),
  },
  person: { width: size(250), alignItems: 'center' },
  avatar: { width: size(250), height: size(250) },
  disc: { top: size(15) },
  badge: {
    position: 'absolute',
    right: size(30),
    bottom: size(80),
    width: size(120),
    height: size(120),
  },
  name: {
    // A long name may be wider than the avatar, but not than the card below.
    width: CARD_WIDTH,
    marginTop: size(30),
    fontSize: size(40),
    lineHeight: size(50),
    textAlign: 'center',
    color: baseColors.black,
  },
  card: {
    width: CARD_WIDTH,
    paddingHorizontal: size(14),
    paddingBottom: size(20),
    borderRadius: size(50),
    backgroundColor: 'white',
  },
  head: { alignItems: 'center', paddingTop: size(30), paddingBottom: size(20) },
  title: { fontSize: size(44), textAlign: 'center', color: baseColors.black },
});
