/*
 * Draws the tiles of the watch party row: one for creating a party and one card for each party.
 * Both are driven by props alone, and a missing callback means that the viewer can't do that
 * action. The sizes are worked out once from the screen width when the module loads.
 * `WatchPartyList` uses the exported ones for its snapping, so a change here also moves its snap
 * positions.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { rel, width } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors, centred } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { B } from '@/ui/text/textStyles';
import { GroupIcon } from '../parts/GroupIcon';
import { colorOf, themeOf } from '../parts/groupTheme';
import type { Membership, WatchPartyEntry } from '../state/membership';

/**
 * Half the screen. With the first card centred, a quarter of the screen is left on either side for
 * its neighbours.
 */
export const CARD_WIDTH = width / 2;
export const CARD_GAP = 10;
/**
 * The width of the narrow `AddTile` with its margin. It is chosen so that the first party's card,
 * which comes next, is in the middle of the screen.
 */
const LEAD = CARD_WIDTH / 2 - CARD_GAP;
/**
 * At least `CARD_GAP` stays free to the left of the tile. On a screen 390 wide, `LEAD` is 97.5 -
 * 10 = 87.5, so the tile is 72 wide with a margin of 15.5. At 320, `LEAD` is 70, so the tile
 * shrinks to 60 with a margin of 10.
 */
const NARROW = Math.min(72, LEAD - CARD_GAP);
/**
 * Both circles of the add tile share this size. The coloured one lies 3 points lower and behind
 * the white one, so only a crescent of it is seen.
 */
const CIRCLE = rel(32);

interface TileProps {
  color: unknown;
  /** Whether this is the only tile, because there is no party yet. */
  isWide: boolean;
  onPress: () => void;
}

export function AddTile({ color, isWide, onPress }: TileProps) {
  const t = useTexts('group.start');
  // The group's colour may be missing or unknown, as its type says. It is used only if `themeOf`
  // finds a theme for it, otherwise the crescent is gray.
  const crescent = themeOf(color) ? colorOf(color) : baseColors.lightgray;
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={[styles.tile, isWide ? [styles.row, styles.wide] : styles.narrow]}
    >
      <View>
        <View style={[styles.circle, styles.crescent, { backgroundColor: crescent }]} />
        <View style={[styles.circle, styles.plus]}>
          <RenderIcon name="plus" size={rel(15)} color="black" />
        </View>
      </View>
      {isWide && <View style={styles.divider} />}
      <B style={[styles.text, isWide ? styles.wideText : styles.narrowText]}>
        {isWide
          ? t('btn_create_watchparty', 'Skapa ett\nwatchparty')
          : t('btn_create_party', 'Skapa party')}
      </B>
    </Pressable>
  );
}

interface CardProps {
  party: WatchPartyEntry;
  group: Membership;
  /** Missing if the party isn't on now. */
  onOpen?: () => void;
  /** Missing if somebody else has created the party. */
  onRemove?: () => void;
  /**
   * Comes last in the style list, so it wins over the card's own styles. The list passes its
   * snapping style here.
   */
  style?: ViewStyle;
}

export function PartyCard({ party, group, onOpen, onRemove, style }: CardProps) {
  const t = useTexts('group.start');
  // A card without `onOpen` has a plain `View` as its face, so it has neither the role of a link
  // nor a press effect. When the party starts or ends, the component type changes and React mounts
  // the face's content anew.
  const Face = onOpen ? Pressable : View;
  // The remove button is a sibling of the face, not a child, so pressing it doesn't open the chat
  // as well. It comes after the face and is positioned absolutely, which puts it on top.
  return (
    <View testID="party" style={[styles.tile, styles.card, style]}>
      <Face {...(onOpen && { role: 'link', onPress: onOpen })} style={[styles.row, styles.face]}>
        <GroupIcon group={group} size="small" type="border" />
        <View style={styles.divider} />
        <View>
          <B style={[styles.text, styles.kind]}>{t('party_kind', 'WATCHPARTY')}</B>
          <B style={[styles.text, styles.when]}>{`${party.date}\n${party.time}-${party.ending}`}</B>
        </View>
      </Face>
      {onRemove && (
        <Pressable
          role="button"
          aria-label={t('btn_remove_party', 'Ta bort watchpartyt {{date}}', { date: party.date })}
          hitSlop={8}
          onPress={onRemove}
          style={styles.remove}
        >
          <RenderIcon name="closemark" size={rel(18)} color="black" />
        </Pressable>
      )}
    </View>
  );
}

/**
 * Where styles are combined, the later one wins: `wide` replaces the gap of `row`. The remove
 * button is at least 24 points wide and high, and its `hitSlop` of 8 on each side makes that at
 * least 40 to press.
 */
const styles = StyleSheet.create({
  tile: { minHeight: Math.max(68, rel(80)), borderRadius: rel(20), backgroundColor: 'white' },
  row: { flexDirection: 'row', alignItems: 'center', gap: rel(10) },
  wide: { justifyContent: 'center', gap: rel(18), marginHorizontal: rel(26) },
  narrow: { ...centred, gap: 6, width: NARROW, marginLeft: LEAD - NARROW },
  circle: { width: CIRCLE, height: CIRCLE, borderRadius: CIRCLE / 2 },
  crescent: { position: 'absolute', top: 3 },
  plus: { ...centred, borderWidth: 1, borderColor: 'black', backgroundColor: 'white' },
  divider: { width: 1, height: rel(44), backgroundColor: baseColors.lightgray },
  text: { color: baseColors.black },
  wideText: { fontSize: rel(18) },
  narrowText: {
    paddingHorizontal: 10,
    fontSize: Math.max(10, rel(12)),
    lineHeight: 13,
    textAlign: 'center',
  },
  card: { width: CARD_WIDTH },
  face: { flex: 1, paddingLeft: rel(14) },
  kind: { fontSize: Math.max(8, rel(9)) },
  when: { fontSize: Math.max(12, rel(15)) },
  remove: {
    ...centred,
    position: 'absolute',
    top: rel(6),
    right: rel(6),
    width: Math.max(24, rel(30)),
    height: Math.max(24, rel(30)),
  },
});
