/*
 * Draws the foot of the live header: a label, a song that can be pressed and, unless the viewer is
 * a minor, a button to the live TV. The caller chooses the label, the song and what a press on the
 * song does. The store decides the rest: whether a flag or the start number stands beside the
 * song, and whether the live button reacts.
 */
import { StyleSheet, View } from 'react-native';

import { viewerIsMinor } from '@/backend/user/isMinor';
import { isPhone, rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { useTexts } from '@/core/texts/texts';
import { countryFlags } from '@/lineup/parts/countryFlags';
import type { Entry } from '@/lineup/state/seasonRecords';
import { openLiveTv } from '@/livetv/state/openLiveTv';
import { baseColors } from '@/ui/colorStyles';
import { Pressable } from '@/ui/controls/Pressable';
import { namedDrawing } from '@/ui/pictures/namedDrawing';
import { Picture } from '@/ui/pictures/Picture';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';

function WatchLive() {
  const t = useTexts('startpage.header_live');
  const dispatch = useDispatch();
  // While this is false, the button still shows, but a press does nothing.
  const isOn = useAppSelector(({ app }) => app.daveviRu > 0);
  return (
    <Pressable role="button" onPress={() => isOn && dispatch(openLiveTv())} style={styles.watch}>
      <Picture source={require('@/assets/img/feed/se_live.png')} style={StyleSheet.absoluteFill} />
      <B white numberOfLines={1} style={styles.watchText}>
        {t('watch_live', 'SE LIVE')}
      </B>
    </Pressable>
  );
}

/** Names the song whose picture shows at the top of the start page during a broadcast. */
export function InfoRow({
  label,
  entry,
  onPress,
}: {
  label: string;
  entry: Entry;
  onPress: () => void;
}) {
  const isChild = useAppSelector(viewerIsMinor);
  const hasFlags = useAppSelector(({ lineup }) => !!lineup.seasonInfo?.settings?.includeCountry);
  // An entry without a contestant leaves both lines of text empty, but the song can still be
  // pressed.
  const { song_title, artist_name, country = '' } = entry.contestant ?? {};
  // The season's setting alone chooses between flag and number. So in a season with flags, a
  // country that has no picture here gets neither of them.
  const flag = countryFlags[country]?.pic;
  return (
    <View style={styles.foot}>
      <B extra style={styles.tag}>
        {label}
      </B>
      <View style={styles.row}>
        <Pressable role="link" onPress={onPress} style={styles.song}>
          {hasFlags ? (
            flag && <Picture source={flag} style={styles.flag} />
          ) : (
            <View {...namedDrawing(String(entry.start_number))}>
              <RenderIcon name={`nr${entry.start_number}`} size={rel(45)} color="white" />
            </View>
          )}
          <View style={styles.names}>
            <B white numberOfLines={1} style={styles.title}>
              {song_title}
            </B>
            <Text numberOfLines={1} style={styles.artist}>
              {artist_name}
            </Text>
          </View>
        </Pressable>
        {!isChild && <WatchLive />}
      </View>
    </View>
  );
}

/**
 * With 'box-none' on the foot and 'none' on the tag, touches beside the song and the button reach
 * the picture or the carousel behind them. The live button is 65 high, but its negative margin
 * lets it stick out 15 above the row. So it needs only 50 of the row's height, as much as the two
 * lines of names on a phone (28 + 22).
 */
const styles = StyleSheet.create({
  foot: { paddingHorizontal: rel(20), paddingBottom: rel(15), pointerEvents: 'box-none' },
  tag: {
    alignSelf: 'flex-start',
    marginBottom: rel(6),
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: 'white',
    color: baseColors.black,
    fontSize: Math.max(10, rel(12)),
    letterSpacing: 0.6,
    pointerEvents: 'none',
  },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: rel(8) },
  song: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: rel(10) },
  flag: { width: rel(44), height: rel(44) },
  names: { flex: 1 },
  title: { fontSize: rel(24), lineHeight: rel(28) },
  artist: { color: 'white', fontSize: rel(isPhone ? 18 : 22), lineHeight: rel(isPhone ? 22 : 26) },
  watch: {
    alignItems: 'center',
    justifyContent: 'flex-end',
    width: rel(62),
    height: rel(65),
    marginTop: -rel(15),
    paddingBottom: rel(6),
  },
  watchText: { fontSize: rel(11) },
});
