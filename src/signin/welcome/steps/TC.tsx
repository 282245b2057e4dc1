/*
 * Shows either a page with two buttons, to read the terms and to accept them, or the terms
 * themselves. Which of the two appears depends on `isReading`, which the parent keeps because the
 * terms then fill its sheet. The latest terms start loading when the step appears, and the promise
 * of that load is handed to `agree` when the viewer accepts. The result of `agree` passes through
 * `run`, which shows the next step.
 */
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { useAppSelector } from '@/core/store/useAppSelector';
import { Pressable } from '@/ui/controls/Pressable';
import { RenderIcon } from '@/ui/pictures/RenderIcon';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { Button } from '../../parts/Button';
import { getTerms } from '../../state/terms/getTerms';
import { agree } from '../stepActions/agree';
import { sheetColors } from '../../parts/sheet/sheetColors';
import { SheetHeadline } from '../../parts/sheet/SheetText';
import { TermsMinimalView } from '../../parts/TermsMinimalView';
import { NoAnswer } from '../../parts/sheet/NoAnswer';
import type { StepProps } from './StepProps';
import { useStepAction } from './useStepAction';

interface Props extends StepProps {
  /** Whether the viewer is reading the terms, which then fill the sheet. */
  isReading: boolean;
  /**
   * Also called with false when this step goes away, so the parent should pass a stable function:
   * a new one on each render would run that cleanup at once and close the terms.
   */
  setReading: (isReading: boolean) => void;
}

/**
 * The two gradients come after the text in the tree, so they are painted over its top and bottom
 * edges.
 */
function Terms({ back, onBack }: { back: string; onBack: () => void }) {
  return (
    <View style={styles.reading}>
      <Pressable role="button" aria-label={back} hitSlop={12} onPress={onBack} style={styles.back}>
        <RenderIcon name="arrow-left" size={rel(20)} color={sheetColors.ink} />
      </Pressable>
      <View style={styles.terms}>
        <TermsMinimalView hasCentredHeadings />
        <VerticalGradient color={sheetColors.paper} from={1} to={0} style={styles.topEdge} />
        <VerticalGradient color={sheetColors.paper} from={0} to={1} style={styles.bottomEdge} />
      </View>
    </View>
  );
}

/** Asks to accept the terms, for a new account or because they have changed. */
export function TC({ isReading, setReading, ...props }: Props) {
  const t = useTexts('login.page_3');
  const run = useStepAction(props);
  // Both texts must have content before the reading page opens; until then a press on the read
  // button does nothing. The selector returns a boolean, so new terms redraw this step only if
  // that answer changes.
  const hasTerms = useAppSelector(
    ({ app }) => app.termsKvintoContent.length > 0 && app.termsContent.length > 0,
  );
  // A ref, because a change of the promise needs no redraw. The promise never rejects, since a
  // failed load is caught and becomes undefined.
  const loadingTerms = useRef<Promise<unknown>>(undefined);

  // Load the latest terms: new ones may have come out since the app was opened.
  useEffect(() => void (loadingTerms.current = getTerms().catch(() => undefined)), []);
  // A late answer may lead to the next step while the viewer reads.
  useEffect(() => () => setReading(false), [setReading]);
  // This return must stay below the hooks, which have to run in the same order on each render.
  // `TC` stays mounted while the viewer reads, so coming back doesn't load the terms again.
  if (isReading) return <Terms back={t('btn_back', 'Tillbaka')} onBack={() => setReading(false)} />;
  return (
    <View>
      <SheetHeadline>
        {t('headline', 'Läs och godkänn användarvillkoren för att fortsätta skapa kontot')}
      </SheetHeadline>
      <Button
        label={t('btn_read', 'Läs användarvillkoren')}
        icon="eye"
        color="rgba(235, 105, 55, 0.16)"
        angleRight
        style={styles.read}
        onPress={() => hasTerms && setReading(true)}
      />
      <NoAnswer isUnanswered={props.isUnanswered} />
      <Button
        label={t('btn_accept', 'Jag godkänner')}
        color={sheetColors.ink}
        tcolor="white"
        angleRight
        loading={props.loading}
        style={styles.accept}
        onPress={() => void run(agree(loadingTerms.current))}
      />
    </View>
  );
}

/**
 * Leaves both ends open, so that each strip is pinned at one end only and keeps its height.
 */
const edge = { top: undefined, bottom: undefined, height: rel(24) };

const styles = StyleSheet.create({
  read: { marginTop: rel(20), marginBottom: rel(20) },
  accept: { marginTop: rel(20) },
  reading: { flex: 1 },
  back: { alignSelf: 'flex-start', paddingBottom: rel(12) },
  terms: { flex: 1 },
  topEdge: { ...edge, top: 0 },
  bottomEdge: { ...edge, bottom: 0 },
});
