/*
 * Draws the block tags that can stand between the paragraphs of an answer: bullet lists, the
 * ladder of prediction levels and the hearts of viewer groups. The tag components receive a parsed
 * MarkupTag and leave the reading of its content or attributes to itemsIn and groupsIn, so they
 * hold only layout. The ladder takes nothing from a tag; its rows come from useLevels.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { PredictionScoreBadge } from '@/predictions/parts/PredictionScoreBadge';
import { levelName, useLevels } from '@/predictions/parts/predictionBadges';
import { baseColors, juryColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import type { MarkupTag } from '@/ui/text/parseMarkup';
import { B, P } from '@/ui/text/textStyles';
import { smallHearts } from '@/ui/theme/smallHearts';
import { groupsIn, itemsIn } from './cutAnswer';

/**
 * Items are keyed by position because two of them may have the same text. The bullet is hidden
 * from screen readers, which already get the list and listitem roles.
 */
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

/**
 * One step of the ladder. The first badge gives the level its name, so badges must not be empty. A
 * single badge is drawn at rel(105); several shrink to rel(75) each and get an arrow before every
 * one but the first.
 */
function Tier({ badges, share }: { badges: number[]; share: string }) {
  const size = rel(badges.length > 1 ? 75 : 105);
  return (
    <View style={styles.tier}>
      <P style={styles.tierText}>
        <B extra>{levelName(badges[0])}</B> {share}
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
  );
}

/**
 * The share serves as key, so no two levels may have the same one.
 */
export function Ranking() {
  return (
    <View style={styles.ladder}>
      {useLevels().map((level) => (
        <Tier key={level.share} {...level} />
      ))}
    </View>
  );
}

/**
 * An attribute such as jury="'3'" gives one row, and any non-empty alla gives a row for each
 * viewer group. Without a matching group nothing is drawn, which also avoids the minHeight of 100
 * that the empty box would take.
 */
export function HeartTag({ attributes }: MarkupTag) {
  const t = useTexts('general.jurygroups');
  const groups = groupsIn(attributes);
  if (!groups.length) return null;
  return (
    <View style={styles.hearts}>
      {groups.map((group) => {
        // The same key leads to two texts, the name under key itself and the ages under key plus
        // "_years".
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
  list: { marginBottom: rel(10), marginLeft: rel(isPhone ? 30 : 50), marginRight: rel(30) },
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
  hearts: { minHeight: 100, marginHorizontal: 20, marginBottom: 20 },
  heart: { width: 75, height: 65, marginTop: 10, marginRight: 5, marginBottom: 5 },
  group: { marginLeft: 10, fontSize: rel(16), color: baseColors.darkgray },
});
