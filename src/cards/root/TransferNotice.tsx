/*
 * Draws a box of text and pictures above the screens of the cards, saying what is going on and
 * what the viewer can do afterwards. It has no props, no state and no button: RezEduziView mounts
 * it while `transferring` is set in the store, and removes it once that is cleared.
 */
import { ScrollView, StyleSheet, View, type ImageStyle } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { Picture } from '@/ui/pictures/Picture';
import { Aloud } from '@/ui/text/Aloud';
import { Markup } from '@/ui/text/Markup';
import type { MarkupTag } from '@/ui/text/parseMarkup';
import { B, P } from '@/ui/text/textStyles';

/**
 * Renders the bold part of `body_2`. It is defined outside the component, so Markup gets the same
 * object at each render.
 */
const tags = { b: ({ content }: MarkupTag) => <B extra>{content}</B> };

/**
 * Text and picture share the row 6 to 4, whatever the size of the picture, so the texts of all
 * points have the same width. `source` is a number because that is what `require` gives for an
 * image in React Native.
 */
const Point = ({ text, source, size }: { text: string; source: number; size: ImageStyle }) => (
  <View style={styles.point}>
    <B style={styles.pointText}>{text}</B>
    <View style={styles.pointPicture}>
      <Picture source={source} style={size} />
    </View>
  </View>
);

/**
 * Covers the cards while the service converts the viewer's collection to the new kind of cards. It
 * closes by itself.
 */
export function TransferNotice() {
  const t = useTexts('cards.transfer');
  return (
    <ScrollView style={styles.layer} contentContainerStyle={styles.middle}>
      <Aloud style={styles.box}>
        <B extra role="heading" style={styles.headline}>
          {t('headline', 'Hej!')}
        </B>
        <P style={styles.body}>
          {t(
            'body',
            'Ditt konto uppdateras till vår nya, förbättrade samlarkortsupplevelse. Därför behöver vi lite tid för att gå igenom alla dina kort.',
          )}
        </P>
        <P>
          <Markup tags={tags}>
            {t('body_2', 'Det kan ta [B]upp till en minut[/B] beroende på hur många kort du har.')}
          </Markup>
        </P>
        <View style={styles.rule} />
        <P>{t('desc', 'När det är klart kommer du att kunna:')}</P>
        <Point
          text={t('point_1', 'Byta in 100 kort till ett unikt Guldkort.')}
          source={require('@/assets/img/rezeduzi/btn_example.png')}
          size={styles.wide}
        />
        <Point
          text={t('point_2', 'Skicka fler än ett kort i taget till dina vänner')}
          source={require('@/assets/img/rezeduzi/give_away.png')}
          size={styles.square}
        />
        <Point
          text={t('point_3', 'Ta bort onumrerade kort du inte vill ha')}
          source={require('@/assets/img/rezeduzi/remove.png')}
          size={styles.square}
        />
        <View style={styles.rule} />
        <P>{t('thanks', 'Tack för ditt tålamod!')}</P>
      </Aloud>
    </ScrollView>
  );
}

/**
 * `layer` fills its parent. `middle` may grow to the height of the layer, which centres a short
 * box vertically; without `flexGrow` the box would stay at the top. If the text needs more room
 * than the layer has, the content becomes taller and scrolls. The box takes 90% of the width, but
 * no more than `rel(400)`.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(14,19,64,0.3)' },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: rel(34) },
  box: {
    width: '90%',
    maxWidth: rel(400),
    gap: rel(14),
    padding: rel(22),
    borderRadius: rel(20),
    backgroundColor: 'white',
  },
  headline: { fontSize: rel(24), color: baseColors.black, textAlign: 'center' },
  body: { fontSize: rel(16), lineHeight: rel(21) },
  rule: { height: 1, backgroundColor: baseColors.lightgray },
  point: { flexDirection: 'row', alignItems: 'center' },
  pointText: { flex: 6, fontSize: rel(15), color: baseColors.black },
  pointPicture: { flex: 4, alignItems: 'center' },
  wide: { width: rel(135), height: rel(70) },
  square: { width: rel(60), height: rel(60) },
});
