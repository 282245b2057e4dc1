/*
 * Shows a scrolling dialog that explains the predictions, the points and the ranks. The texts are
 * looked up by key, with the Swedish wording beside each key. Between them, `Level` draws one
 * block for each entry of `useLevels`, with names and badges that follow from the badge numbers.
 * The dialog keeps no state and leaves closing to the `closeOverlay` it is given.
 */
import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { baseColors } from '@/ui/colorStyles';
import { BoxDialog, type InOverlay } from '@/ui/modal/BoxDialog';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { Text } from '@/ui/text/Text';
import { B } from '@/ui/text/textStyles';
import { levelName, useLevels } from '../parts/predictionBadges';
import { PredictionScoreBadge } from '../parts/PredictionScoreBadge';

/** How predictions, points and ranks work. */
export function InfoDialog({ closeOverlay }: InOverlay) {
  // `useLevels` reads its shares from the same group of texts, while `levelName` takes the names
  // from 'prediction.global'.
  const t = useTexts('prediction.start_info');
  // The best level comes first, so the blocks run from Supernova down to Brons.
  const levels = useLevels();
  // `heading` and `bread` are called as functions, not used as components. A component created
  // anew at each render would be mounted again each time. The role lets screen readers move from
  // heading to heading.
  const heading = (text: string) => (
    <B role="heading" style={styles.heading}>
      {text}
    </B>
  );
  const bread = (text: string) => <Text style={styles.bread}>{text}</Text>;

  // `tabIndex` lets the keyboard focus the scroller, which has no controls of its own to focus.
  // Each level's `share` is also its key in the list, so the texts of two levels must differ in
  // each language.
  return (
    <BoxDialog title={t('headline1', 'Så fungerar Tippa')} onClose={closeOverlay} ignoresBack>
      <ScrollView tabIndex={0} style={styles.scroller} contentContainerStyle={styles.content}>
        {bread(
          t(
            'bread1',
            'Vem vet bäst vem som vinner årets Kvinto? Tippa varje vecka och tävla mot dina vänner eller i dina grupper. Kanske tar du dig ända in på den prestigefyllda nationella topplistan Rariruvedazizedud!',
          ),
        )}
        {heading(t('headline2', 'Ny poängräkning!'))}
        {bread(
          t(
            'bread2',
            'Förut räknades bara antalet rätt, men nu lönar det sig också att vara nära.\nEn artist på rätt plats ger många poäng, en som är nära ger färre och en miss ger inga.\nPoängen räknas lite olika i en deltävling, i finalkvalet och i finalen.',
          ),
        )}
        {heading(t('headline3', 'Hur fungerar rankerna?'))}
        {bread(
          t(
            'bread3',
            'Varje vecka får du en rank efter hur dina poäng står sig mot alla andra som tippar. Ju bättre du ligger till, desto högre rank.',
          ),
        )}
        {levels.map((level) => (
          <Level key={level.share} {...level} />
        ))}
        {heading(
          t(
            'headline9',
            'Jag dyker inte upp bland mina vänners tippningar eller på rariruvedazizedud. Varför då?',
          ),
        )}
        {bread(
          t(
            'bread9',
            'Kontrollera att "Visa min tippning" under "Mina inställningar" är påslagen.\n\nRariruvedazizedud uppdateras bara en gång i veckan. Har du kvalat in men syns inte behöver du slå på inställningen och vänta på nästa veckas lista.',
          ),
        )}
      </ScrollView>
    </BoxDialog>
  );
}

/** One level of the ranks, with its badges from the lowest to the highest. */
function Level({ badges, share }: { badges: number[]; share: string }) {
  // A single badge is drawn larger than a row of three. Such a row needs 3 × 75 for the badges, 2
  // × 16 for the arrows and 4 × 10 for the gaps, 297 in all before `rel` scales it.
  const side = rel(badges.length > 1 ? 75 : 105);
  // Each badge of a level gives the same name, so the first will do: 4 in `[4, 3, 2]` gives
  // "Diamant", without the step. An arrow stands before each badge except the first, so the row
  // reads 4 › 3 › 2, towards the better badge.
  return (
    <View style={styles.level}>
      <Text style={styles.bread}>
        <B>{levelName(badges[0])}</B> {share}
      </Text>
      <View style={styles.steps}>
        {badges.map((badge, index) => (
          <Fragment key={badge}>
            {index > 0 && <RenderIcon name="angle-right" size={rel(16)} color={baseColors.gray} />}
            <PredictionScoreBadge badge={badge} style={{ width: side, height: side }} />
          </Fragment>
        ))}
      </View>
    </View>
  );
}

/**
 * The lower limits for `fontSize` and `lineHeight` belong together: text that stays at 13 needs
 * lines of at least 18, or they would crowd on a small screen.
 */
const styles = StyleSheet.create({
  scroller: { marginBottom: 16 },
  content: { gap: 8, paddingHorizontal: rel(24) },
  heading: { marginTop: 10, fontSize: Math.max(15, rel(18)), color: baseColors.black },
  bread: {
    fontSize: Math.max(13, rel(15)),
    lineHeight: Math.max(18, rel(21)),
    color: baseColors.black,
  },
  level: { alignItems: 'center', gap: 6, marginTop: 10 },
  steps: { flexDirection: 'row', alignItems: 'center', gap: rel(10) },
});
