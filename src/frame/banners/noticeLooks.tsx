/*
 * Maps each type of notice to the component that draws its content and to the colours of its
 * banner. `Banners` draws that content out of sight to measure it, and `NoticeItem` draws it again
 * in the visible banner, so it must come out equally high in both places. Trophies and ranks have
 * a second, low layout for a phone held sideways.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';

import { insets, isPhone, rel, useDimensions } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Image } from '@/ui/pictures/Image';
import { RankStar } from '@/rewards/parts/RankStar';
import { findTrophy } from '@/rewards/state/trophyTree';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B, H1, H2, H4 } from '@/ui/text/textStyles';
import type { Notice } from '@/core/notices/notices';

/**
 * Counts in the height of the hidden sample and of the visible banner alike. With different
 * borders the two measurements would disagree.
 */
export const BORDER = 1;

const SIGN = 44;

interface ContentProps {
  item: Notice;
}

function Warning({ item }: ContentProps) {
  return (
    <View style={styles.row}>
      <RenderIcon name="warning" size={30} color="#FFA000" />
      <H4 style={[styles.text, styles.warning]}>{item.mess}</H4>
    </View>
  );
}

function Message({ item }: ContentProps) {
  return (
    <View style={styles.column}>
      <H4 style={styles.text}>{item.mess}</H4>
    </View>
  );
}

/**
 * Whether a phone is held sideways. Its screen is then low, and the live TV needs most of it, so
 * banners must be low too.
 */
function useIsLow(): boolean {
  const { width, height } = useDimensions();
  return isPhone && width > height;
}

function Trophy({ item }: ContentProps) {
  const t = useTexts('messages.notices');
  const trophy = useAppSelector(({ trophies }) => findTrophy(trophies.achievements, item.tID));
  const isLow = useIsLow();
  // An empty banner would be measured as little more than its border. `Banners` avoids that by
  // leaving out trophies that `findTrophy` doesn't find.
  if (!trophy) return null;
  const title = t('new_trophy', 'Ny trofé');
  if (isLow) {
    // The close button lies over the content, `rel(20)` from the right edge and `rel(25)` wide.
    // The line's padding of `rel(60)` keeps the words clear of it, and having it on both sides
    // keeps them centred.
    return (
      <View style={styles.line}>
        <Image source={trophy.image_unlocked} style={styles.sign} contentFit="contain" />
        <H2 white style={styles.words}>{`${title}: ${trophy.description_unlocked}`}</H2>
      </View>
    );
  }
  return (
    <View style={styles.column}>
      <H1 style={[styles.text, styles.title]}>{title}</H1>
      <Image source={trophy.image_unlocked} style={styles.trophy} contentFit="contain" />
      <H2 style={styles.text}>{trophy.description_unlocked}</H2>
    </View>
  );
}

function Rank({ item }: ContentProps) {
  const t = useTexts('messages.notices');
  const isLow = useIsLow();
  // The picture comes first, so it lies behind the rest, and it is absolute, so only the star and
  // the words give the banner its height. The star's `size` repeats the height in `sign` or
  // `star`: change them together.
  return (
    <View>
      <Image
        source={require('../../assets/img/account/levelup_bg.jpg')}
        style={styles.sky}
        contentFit="cover"
      />
      <View style={isLow ? styles.line : styles.column}>
        <View style={isLow ? styles.sign : styles.star}>
          <RankStar
            rank={item.rank ?? 0}
            size={isLow ? SIGN : rel(140)}
            fontSize={isLow ? undefined : rel(60)}
          />
        </View>
        <B extra white style={styles.rank}>
          {t('new_rank', 'Grattis! Ny nivå!')}
        </B>
      </View>
    </View>
  );
}

interface Look {
  Content: ComponentType<ContentProps>;
  color: string;
  border: string;
}

/**
 * A new type of notice doesn't compile until it has a look here. `color` is the banner's
 * background and also tints the cross on its white close button.
 */
export const noticeLooks: Record<Notice['type'], Look> = {
  warning: { Content: Warning, color: '#EB3791', border: '#CA2D7B' },
  notice: { Content: Message, color: '#9579DA', border: '#7859C5' },
  trophy: { Content: Trophy, color: '#4A90E2', border: '#3A77BF' },
  rank: { Content: Rank, color: '#4A90E2', border: '#3A77BF' },
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: rel(15),
    paddingVertical: rel(20),
  },
  column: { alignItems: 'center', paddingVertical: rel(15) },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingVertical: 6,
    paddingHorizontal: rel(60),
  },
  sign: { width: SIGN, height: SIGN },
  words: { flexShrink: 1 },
  text: {
    width: '80%',
    paddingHorizontal: rel(20),
    color: 'white',
    fontFamily: 'Kanto-Regular',
  },
  warning: { paddingRight: 5, textAlign: 'left' },
  title: { marginBottom: 10 },
  trophy: { width: '100%', height: rel(80), marginBottom: rel(10) },
  star: { width: '100%', height: rel(140), alignItems: 'center', marginBottom: 10 },
  // The picture also fills the area of the status bar above the banner. If the banner is below
  // another one, that upper part is cut off.
  sky: { ...StyleSheet.absoluteFill, top: -insets.top },
  rank: { margin: 10, fontSize: rel(24), textAlign: 'center' },
});
