import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { isSequential } from '@/core/values/collections';
import { range } from '@/core/values/numbers';
import { useSeasonTexts } from '@/lineup/parts/useSeasonTexts';
import type { CompetitionDetails } from '@/lineup/state/getCompetition';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { slotCodes, slotGroups } from '../state/slots';
import { outcomes } from './outcomes';

interface Props {
  competition: CompetitionDetails;
  /** The width of the whole layout, with its margins. */
  width: number;
  /** Draws the square of a place. `hiddenExtra` is how many places after it are left out. */
  square: (place: number, side: number, hiddenExtra: number) => ReactNode;
  /** For the share picture, which has room for fewer squares. */
  isShare?: boolean;
  /** Converts a length of the design to one on the screen, or in the share picture. */
  size?: (design: number) => number;
}

const ROW = 3;
const MOST_SHARED = { numbered: 18, inGroup: 6 };

/** The places to predict: numbered, or below a heading for each outcome, such as the final. */
export function CompetitionLayout({ competition, width, square, isShare, size = rel }: Props) {
  const t = useSeasonTexts(competition.seasonId);
  const codes = slotCodes(competition);
  const [margin, gap] = [size(16), size(20)];

  function rows(places: number[], across: number, mostShared: number) {
    const side = (width - 2 * margin - (across - 1) * gap) / across;
    const shown = isShare ? places.slice(0, mostShared) : places;
    const hidden = places.length - shown.length;
    return range(0, shown.length - 1, across).map((start) => (
      <View key={start} style={[styles.row, { gap }]}>
        {shown.slice(start, start + across).map((place) => (
          <View key={place}>{square(place, side, place === shown.at(-1) ? hidden : 0)}</View>
        ))}
      </View>
    ));
  }

  const column = { gap: margin };
  return (
    <View style={[column, { paddingHorizontal: margin }]}>
      {isSequential(competition.positions)
        ? rows(range(1, codes.length), ROW, MOST_SHARED.numbered)
        : slotGroups(codes).map(({ code, places }) => (
            <View key={code} style={column}>
              <View style={[styles.row, { gap: size(10) }]}>
                <B role="heading" style={[styles.label, { fontSize: size(isShare ? 36 : 18) }]}>
                  {t(`pred_result_${code}`, outcomes[code]?.label ?? '')}
                </B>
                <View
                  style={[
                    styles.bar,
                    { height: size(isShare ? 20 : 14), backgroundColor: outcomes[code]?.color },
                  ]}
                />
              </View>
              {rows(places, places.length < ROW ? 2 : ROW, MOST_SHARED.inGroup)}
            </View>
          ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  label: { color: baseColors.black },
  bar: { flex: 1, borderRadius: 99 },
});
