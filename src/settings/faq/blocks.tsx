import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { PredictionScoreBadge } from '@/predictions/parts/PredictionScoreBadge';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import type { MarkupTag } from '@/ui/text/parseMarkup';
import { B, P } from '@/ui/text/textStyles';
import { smallHearts } from '@/ui/theme/smallHearts';
import { groupsIn, itemsIn } from './cutAnswer';

export const BulletTag = ({ content }: MarkupTag) => (
  <View role="list" style={styles.list}>
    {itemsIn(content).map((item, index) => (
      <View key={index} role="listitem" style={styles.item}>
        <P aria-hidden style={[styles.itemText, styles.bullet]}>
          •
        </P>
        <P style={[styles.itemText, styles.rest]}>{item}</P>
      </View>
    ))}
  </View>
);

const TIERS = [
  { name: 'Supernova', share: '- Topp 1000', badges: [1], size: rel(105) },
  { name: 'Diamant', share: '- Bättre än 75%', badges: [4, 3, 2], size: rel(75) },
  { name: 'Guld', share: '- Bättre än 50%', badges: [7, 6, 5], size: rel(75) },
  { name: 'Silver', share: '- Bättre än 25%', badges: [10, 9, 8], size: rel(75) },
  { name: 'Brons', share: '- Lägsta 25%', badges: [13, 12, 11], size: rel(75) },
];

export const Ranking = () => (
  <View style={styles.ladder}>
    {TIERS.map(({ name, share, badges, size }) => (
      <View key={name} style={styles.tier}>
        <P style={styles.tierText}>
          <B extra>{name}</B> {share}
        </P>
        <View style={styles.row}>
          {badges.map((badge, index) => (
            <Fragment key={badge}>
              {index > 0 && <RenderIcon name="angle-right" color="#333333" style={styles.arrow} />}
              <PredictionScoreBadge badge={badge} style={{ width: size, height: size }} />
            </Fragment>
          ))}
        </View>
      </View>
    ))}
  </View>
);

export function HeartTag({ attributes }: MarkupTag) {
  const t = useTexts('general.jurygroups');
  const groups = groupsIn(attributes);
  if (!groups.length) return null;
  return (
    <View style={styles.hearts}>
      {groups.map((group) => {
        const { key = '', name = '', age = '' } = juryColors(group);
        return (
          <View key={group} style={styles.row}>
            <Picture source={smallHearts[group]} style={styles.heart} />
            <B
              style={[styles.group, styles.rest]}
            >{`${t(key, name)} - ${t(`${key}_years`, age)}`}</B>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  rest: { flex: 1 },
  list: { marginVertical: rel(10), marginLeft: rel(isPhone ? 30 : 50), marginRight: rel(30) },
  item: { flexDirection: 'row', marginBottom: 10 },
  itemText: {
    fontSize: isPhone ? 14 : 18,
    lineHeight: 18,
    textAlign: 'left',
    color: baseColors.darkgray,
  },
  bullet: { width: 20 },
  ladder: { marginTop: rel(20) },
  tier: { marginVertical: rel(10), gap: rel(6) },
  tierText: { fontSize: rel(16), lineHeight: rel(22), textAlign: 'left' },
  arrow: { marginHorizontal: rel(10) },
  hearts: { marginHorizontal: 20, marginBottom: 20 },
  heart: { width: 75, height: 65, marginTop: 10, marginRight: 5, marginBottom: 5 },
  group: { marginLeft: 10, fontSize: rel(16), color: baseColors.darkgray },
});
