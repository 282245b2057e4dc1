/*
 * Shows a fixed card with a headline, a sentence and a picture where posts would otherwise be. It
 * takes no props, so the feeds and the page of an unknown host can use it alike.
 */
import { StyleSheet, View } from 'react-native';

import { useTexts } from '@/core/texts/texts';
import { PAGE_COLOR } from '@/ui/colorStyles';
import { Image } from '@/ui/pictures/Image';
import { B, P } from '@/ui/text/textStyles';

/** For an artist or a host who has no posts, or isn't known. */
export function NoActivity() {
  const t = useTexts('artist_presentation.activity');
  return (
    <View style={styles.area}>
      <View style={styles.box}>
        <B role="heading" style={styles.headline}>
          {t('no_content_hl', 'Ajdå!')}
        </B>
        <P>{t('no_content_body', 'Här verkar det inte ha hänt något än.')}</P>
        <Image source={require('@/assets/img/robot/confounded.png')} style={styles.robot} />
      </View>
    </View>
  );
}

/**
 * The card fills the area's width less the padding of 20 on both sides: 350 in an area of 390.
 */
const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', padding: 20, backgroundColor: PAGE_COLOR },
  box: {
    alignItems: 'center',
    gap: 8,
    width: '100%',
    padding: 24,
    borderRadius: 20,
    backgroundColor: 'white',
  },
  headline: { fontSize: 20 },
  robot: { width: 120, height: 120 },
});
