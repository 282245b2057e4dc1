/*
 * Asks for consent with a switch and explains on request what is shared. The switch's position
 * lives in the store: moving it dispatches `moveSwitch` at once, and the new value comes back
 * through the selector. The continue button therefore has nothing to save and just calls `isDone`,
 * whether the switch is on or off. Only the choice between the short link and the long text is
 * kept here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isSwitchOn, moveSwitch } from '@/settings/state/switches';
import { build } from '@/core/settings/build';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { useDispatch } from '@/core/store/useDispatch';
import { Markup } from '@/ui/text/Markup';
import { P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { SHARING_TEXT } from '../parts/sharingText';
import { ContinueButton } from '../parts/sheet/ContinueButton';
import { LinkText } from '../parts/sheet/LinkText';
import { sheetColors } from '../parts/sheet/sheetColors';
import { SheetBody, SheetHeadline } from '../parts/sheet/SheetText';
import { LinkTag } from '@/ui/text/LinkTag';

/**
 * Defined outside the component, so `Markup` gets the same object at every render.
 */
const tags = { link: LinkTag };

/** Asks whether the app may know what the viewer watches in Vidora, the maker's app for video. */
export function AllowPulse({ isDone }: { isDone: () => void }) {
  const t = useTexts('onboarding.carousel_3_input');
  const dispatch = useDispatch();
  // There is no local copy of this value, so the switch can't disagree with the store for long: it
  // shows what the store holds.
  const isShared = useAppSelector((state) => isSwitchOn(state, 'shareVidora'));
  // This only goes from false to true. Once the long text has replaced the link, it stays until
  // the page is mounted anew.
  const [isLong, setLong] = useState(false);
  // Used twice below, as the switch's label for screen readers and as the visible text beside it,
  // so both say the same.
  const question = t(
    'opt_in',
    'Tillåt att information om tittning i Vidora delas med Dadaravurov.',
  );
  return (
    <View>
      <SheetHeadline isLight>{t('headline', 'Vovaruziro från Vidora')}</SheetHeadline>
      <SheetBody>
        {t(
          'body',
          'Vill du öka din Vovaruziro genom att titta på Kvinto i Vidora behöver du först logga in i Vidora med samma konto som i Dadaravurov. När du tittar på något i kategorin “Kvintora” så kommer din Vovaruziro att öka inom ett dygn.',
        )}
      </SheetBody>
      <View style={styles.rule} />
      <View style={styles.row}>
        <View style={styles.switch}>
          <Theme.Switch
            aria-label={question}
            value={isShared}
            onValueChange={(value) => dispatch(moveSwitch('shareVidora', value))}
          />
        </View>
        <P style={styles.question}>{question}</P>
      </View>
      <View style={styles.rule} />
      {isLong ? (
        <P style={styles.text}>
          <Markup tags={tags}>
            {t('desc_long', SHARING_TEXT, { address: build.accountPage })}
          </Markup>
        </P>
      ) : (
        <LinkText onPress={() => setLong(true)}>
          {t('btn_readmore', 'Läs mer om information som delas')}
        </LinkText>
      )}
      <ContinueButton t={t} onPress={isDone} />
    </View>
  );
}

/**
 * The widths of `switch` and `question` add up to the whole row, 20% and 80%, so changing one
 * means changing the other. The set width also makes a long question wrap beside the switch.
 */
const styles = StyleSheet.create({
  rule: { height: 1, marginVertical: rel(20), backgroundColor: sheetColors.line },
  row: { flexDirection: 'row', alignItems: 'center' },
  switch: { width: '20%', alignItems: 'flex-start' },
  question: {
    width: '80%',
    textAlign: 'left',
    fontSize: rel(16),
    lineHeight: rel(20),
    color: 'black',
  },
  text: { textAlign: 'left', fontSize: rel(16), lineHeight: rel(22) },
});
