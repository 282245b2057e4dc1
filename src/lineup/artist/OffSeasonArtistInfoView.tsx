/*
 * Shows the composers, the video, the text about the artist and the lyrics of a past season's
 * artist. If all three texts are missing, a centered notice says so. It reports nothing to the
 * tracking and offers no voting.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { stopAllVideos } from '@/core/life/appEvents';
import { baseColors } from '@/ui/colorStyles';
import { B } from '@/ui/text/textStyles';
import { InfoPage, InfoText, InfoVideo } from './InfoPage';
import type { Contestant } from '../state/seasonRecords';

export function OffSeasonArtistInfoView({ artist }: { artist: Contestant }) {
  const t = useTexts('artist_presentation.artist_info');
  // Does nothing on mount. The arrow function returns `stopAllVideos` as the cleanup, which runs
  // when the view unmounts.
  useEffect(() => stopAllVideos, []);
  const { composers_text, info_text, lyrics_text, video_id } = artist;
  // Empty strings count as missing. The video isn't considered, so the notice can stand below a
  // player.
  const hasText = !!composers_text || !!info_text || !!lyrics_text;
  return (
    <InfoPage>
      <InfoText headline={t('composer', 'Text & musik')} text={composers_text} />
      <InfoVideo videoId={video_id} />
      <InfoText headline={t('about_artist', 'Om artisten')} text={info_text} />
      <InfoText headline={t('lyrics', 'Låttext')} text={lyrics_text} />
      {!hasText && (
        <View style={styles.middle}>
          <B style={styles.nothing}>{t('no_info', 'Ingen information om den här artisten')}</B>
        </View>
      )}
    </InfoPage>
  );
}

const styles = StyleSheet.create({
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: rel(24) },
  nothing: { color: baseColors.black, fontSize: rel(18), textAlign: 'center' },
});
