import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { countryFlags } from '@/lineup/parts/countryFlags';
import type { Contestant } from '@/lineup/state/seasonRecords';
import { baseColors, centred } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { Picture } from '@/ui/pictures/Picture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { PredictionItemImage } from './PredictionItemImage';

interface Props {
  /** The width and height of the square. */
  side: number;
  /** The song in this place, if any. */
  selected?: { contestant_id: number; contestant?: Contestant };
  pos?: number;
  /** Shows `pos` in a badge, unless the check mark of a right pick takes its place. */
  digit?: boolean;
  /** The square is a button, and has no check mark. */
  active?: boolean;
  correct?: boolean;
  /** The pick is on its way to the service. */
  isSending?: boolean;
  onClickPosition?: (pos: number) => void;
  /** For the small squares in a line, which are never dimmed. */
  isMini?: boolean;
  dontAnimate?: boolean;
  /** Covers the square with "+N", for the places that aren't drawn. */
  hiddenExtra?: number;
  includeCountry?: boolean;
  /** Makes the badge smaller, for large squares with small gaps. By default so on tablets. */
  smallBadge?: boolean;
}

/** One place of a prediction: a square with the artist who was picked for it. */
export const PredictionItem = memo(function PredictionItem(props: Props) {
  const { side, selected, pos, digit, active, correct, isMini, hiddenExtra } = props;
  const t = useTexts('prediction.add');
  const flag = props.includeCountry && countryFlags[selected?.contestant?.country ?? ''];
  const isChecked = !!selected && !!correct && !active;
  const isDimmed = props.isSending || (!active && !correct && !pos && !isMini);
  const size = { width: side, height: side };
  const badge = badgeStyle(side, props.smallBadge ?? !isPhone);
  const spoken = [
    pos && t('place', 'Plats {{place}}', { place: pos }),
    selected?.contestant?.artist_name,
    isChecked && t('correct', 'rätt'),
    props.isSending && t('sending', 'skickas'),
    hiddenExtra && `+${hiddenExtra}`,
  ]
    .filter(Boolean)
    .join(', ');

  const content = (
    <>
      <View style={[styles.square, size, !selected && styles.empty]}>
        {selected ? (
          <View style={[StyleSheet.absoluteFill, isDimmed && styles.dimmed]}>
            <PredictionItemImage id={selected.contestant_id} dontAnimate={props.dontAnimate} />
          </View>
        ) : (
          !hiddenExtra && <Theme.Icon name="plus" size={rel(20)} />
        )}
        {flag && <Picture source={flag.pic} style={styles.flag} />}
        {!!hiddenExtra && (
          <View style={styles.veil}>
            <B white aria-hidden style={{ fontSize: side * 0.48 }}>{`+${hiddenExtra}`}</B>
          </View>
        )}
      </View>
      {digit && !isChecked && (
        <Theme.View light={false} style={[styles.badge, badge, !selected && styles.emptyBadge]}>
          <B
            extra
            aria-hidden
            white={!!selected}
            style={[styles.digit, { fontSize: badge.width / 2 }]}
          >
            {pos}
          </B>
        </Theme.View>
      )}
      {isChecked && (
        <View style={[styles.badge, badge, styles.check]}>
          <RenderIcon name="check-alt" size={badge.width / 2} color={baseColors.green} />
        </View>
      )}
    </>
  );

  if (active && pos) {
    const press = () => props.onClickPosition?.(pos);
    return (
      <Pressable role="button" aria-label={spoken} onPress={press} style={size}>
        {content}
      </Pressable>
    );
  }
  return (
    <View {...(spoken && namedDrawing(spoken))} style={size}>
      {content}
    </View>
  );
});

/** The badge sits at the upper right corner of the square, a little outside of it. */
function badgeStyle(side: number, isSmall: boolean) {
  const width = side * (isSmall ? 0.25 : 0.4);
  const beyond = -side * (isSmall ? 0.05 : 0.1);
  return { width, height: width, top: beyond, right: beyond };
}

const styles = StyleSheet.create({
  square: { ...centred, borderRadius: rel(10), overflow: 'hidden', backgroundColor: 'white' },
  empty: { borderWidth: 1.5, borderColor: '#D5D8DF', backgroundColor: '#FAFBFC' },
  dimmed: { opacity: 0.5 },
  veil: { ...centred, position: 'absolute', inset: 0, backgroundColor: '#00000080' },
  flag: { position: 'absolute', left: rel(5), bottom: rel(5), width: rel(33), height: rel(33) },
  badge: { ...centred, position: 'absolute', borderRadius: 999 },
  emptyBadge: { backgroundColor: baseColors.lightgray },
  digit: { color: baseColors.darkgray },
  check: { backgroundColor: 'white', boxShadow: '0 1px 3px rgba(14, 19, 64, 0.3)' },
});
