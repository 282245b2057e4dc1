import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Image } from '@/ui/pictures/Image';
import { Picture } from '@/ui/pictures/Picture';
import type { ProfileTheme } from '@/ui/user/profileTheme';

/** The whole theme, its frame, its colours, or its background. */
export type ThemeAsset = 'th' | 'fr' | 'col' | 'bgt';

interface Props {
  theme: ProfileTheme;
  asset: ThemeAsset;
  size: number;
  /** The colour behind the picture. */
  light: string;
  radius?: number;
}

/** A small picture of a theme, or of one part of it. */
export function ProfileAssetThumbnail({ theme, asset, size, light, radius = rel(20) }: Props) {
  const base = useAppSelector(({ app }) => app.settings?.themes);
  const colors = asset === 'col' && theme.assets?.col;
  const path = asset !== 'col' && theme.assets?.[asset];
  const head = { width: 0.54 * size, height: 0.54 * size };
  return (
    <View
      style={[
        styles.square,
        { width: size, height: size, borderRadius: radius, backgroundColor: light },
      ]}
    >
      {colors && (
        <View
          style={[
            StyleSheet.absoluteFill,
            styles.bands,
            { borderColor: light, borderRadius: radius },
          ]}
        >
          <View style={{ flex: 42, backgroundColor: colors.main }} />
          <View style={{ flex: 34, backgroundColor: colors.light }} />
          <View style={{ flex: 24, backgroundColor: colors.dv }} />
        </View>
      )}
      {!!path && (
        <Image
          source={theme.local?.[asset] ?? `${base}/${path}`}
          contentFit="cover"
          style={
            asset === 'fr'
              ? { position: 'absolute', width: 0.84 * size, height: 0.84 * size }
              : StyleSheet.absoluteFill
          }
        />
      )}
      {asset !== 'bgt' && (
        <View style={[styles.head, head]}>
          <Picture source={require('@/assets/avatar/avatar.png')} style={head} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  square: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  // The top band may have the colour of the page. The border then shows where the band ends.
  bands: { borderWidth: 1, overflow: 'hidden' },
  head: { borderRadius: 999, overflow: 'hidden', backgroundColor: 'white' },
});
