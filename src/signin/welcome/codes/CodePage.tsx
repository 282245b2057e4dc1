import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import type { Texts } from '@/core/texts/texts';
import { CodeInput } from '@/ui/fields/CodeInput';
import { ContinueButton } from '../../parts/sheet/ContinueButton';
import { ErrorLine } from '../../parts/sheet/ErrorLine';
import { SheetBody, SheetHeadline } from '../../parts/sheet/SheetText';
import { TapArea } from '../../parts/sheet/TapArea';
import type { useCode } from './useCode';

interface Props {
  t: Texts;
  headline: string;
  body: string;
  type: 'email' | 'sms';
  code: ReturnType<typeof useCode>;
  open: boolean;
  loading: boolean;
  /** Shown below the button. */
  children: ReactNode;
}

/** The page to type a code from a mail or an SMS. */
export function CodePage({ t, headline, body, type, code, open, loading, children }: Props) {
  return (
    <TapArea>
      <SheetHeadline>{headline}</SheetHeadline>
      <SheetBody>{body}</SheetBody>
      <View style={styles.code}>
        <CodeInput
          nr={6}
          type={type}
          open={open}
          aria-label={headline}
          showErr={code.isWrong ? [true] : []}
          onChange={code.enter}
        />
      </View>
      <ErrorLine>{code.isWrong && t('code_error', 'Ogiltig kod')}</ErrorLine>
      <ContinueButton t={t} loading={loading} onPress={code.submit} />
      {children}
    </TapArea>
  );
}

const styles = StyleSheet.create({
  code: { marginTop: rel(20) },
});
