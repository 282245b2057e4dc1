/*
 * Draws a small footnote with the error code and a short mark of the build, or nothing if there is
 * no code.
 */
import { StyleSheet } from 'react-native';

import { DEFAULTS } from '@/core/settings/defaults';
import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { facts } from '@/device/system/facts';
import { baseColors } from '@/ui/colorStyles';
import { Footnote } from '@/ui/text/textStyles';

interface Props {
  code: string | false;
  isBelowButtons: boolean;
}

/** What a viewer can tell the support: the error code, the app's version and its environment. */
export function CodeLine({ code, isBelowButtons }: Props) {
  const t = useTexts('messages.general');
  if (!code) return null;
  // Joins the version to the first letter of the environment: "5.1.0" and "test" would give
  // "5.1.0t". If the version is missing, the letter stands alone.
  const build = `${facts.appVersion ?? ''}${DEFAULTS.ENV[0]}`;
  return (
    <Footnote style={[styles.line, isBelowButtons && styles.lower]}>
      {t('code', 'Felkod: {{code}} ({{build}})', { code, build })}
    </Footnote>
  );
}

/**
 * The extra 20 below buttons isn't scaled by `rel`, so it stays the same on every screen.
 */
const styles = StyleSheet.create({
  line: { marginTop: rel(12), color: baseColors.darkgray },
  lower: { marginTop: rel(12) + 20 },
});
