/*
 * Lets the viewer choose how many copies of a card to throw away, warns that it can't be undone,
 * and removes them. The slider reports an amount on release, which goes into the warning, the
 * button and the `recycleCard` action. `useSpending` runs that action and disables the button
 * meanwhile.
 */
import { StyleSheet } from 'react-native';

import { height, isPhone, rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { P } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';
import { useSpending } from '../parts/useSpending';
import { recycleCard } from '../state/moveCopies';
import { CardSheet, Panel, WithNumber, type InOverlay } from './givingParts';
import { SelectAmount, useAmount } from './SelectAmount';

/** Only copies without a serial number can be thrown away. */
export function CardRecycleView({ cardId, closeOverlay }: InOverlay & { cardId: string }) {
  const t = useTexts('cards.recycle');
  const { spend, isSpending } = useSpending(cardId, 1000);
  // The slider keeps its own amount while it is dragged, and `choose` brings it here on release.
  // The result never exceeds the pile: if 5 were chosen and the pile shrinks to 3, this gives 3.
  const { amount, choose } = useAmount(cardId);
  const remove = () =>
    spend(recycleCard(cardId, amount), {
      news: t('removed', 'Korten som du slängde är borta.'),
      onDone: () => closeOverlay?.(),
    });

  // The key follows the amount, but both keys share one fallback text.
  const warning = t(
    amount > 1 ? 'desc_multiple' : 'desc',
    'Du kommer att ta bort [b]{{amount}}[/b] kort.\nBorttagning av kort är permanent och kan inte ångras.',
    { amount },
  );
  const label = amount > 1 ? 'btn_amount_multiple' : 'btn_amount';
  return (
    <CardSheet cardId={cardId} cardStyle={styles.card}>
      <SelectAmount cardId={cardId} type="remove" onSelectAmount={choose} />
      <Panel style={styles.panel}>
        <P style={styles.warning}>
          <WithNumber text={warning} />
        </P>
        <Theme.Button type="long" disabled={isSpending} onPress={remove}>
          <WithNumber text={t(label, 'Ta bort [B]{{amount}}[/B] kort', { amount })} />
        </Theme.Button>
      </Panel>
    </CardSheet>
  );
}

/**
 * On a phone, the card and the panel divide the height that is left 40 to 65. On a tablet, the
 * card gets 40% of the screen's height and the panel takes the rest.
 */
const styles = StyleSheet.create({
  // Whole numbers, because on a tablet only `panel` has a `flex`, and with 0.65 it wouldn't fill
  // the height.
  card: isPhone ? { flex: 40 } : { height: height * 0.4 },
  panel: { flex: 65, alignItems: 'center', justifyContent: 'center', gap: rel(30) },
  warning: { paddingHorizontal: rel(30), fontSize: rel(18), lineHeight: rel(26) },
});
