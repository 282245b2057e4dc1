import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

import { height, isPhone, rel, width } from '@/core/deviceMetrics';
import { useGoBack } from '@/core/navigation/useGoBack';
import { FieldsScroll } from '@/device/keyboard/FieldsScroll';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';
import { PageHead } from '@/ui/pages/PageHead';
import { VerticalGradient } from '@/ui/pictures/VerticalGradient';
import { H1 } from '@/ui/text/textStyles';
import { Theme } from '@/ui/theme/Theme';

/** The space to the left and right of each `Card`. */
export const SIDE = isPhone ? rel(16) : width / 5;

interface Props {
  title: string;
  /** The viewer group whose picture is shown. Without it, the viewer's own. */
  jury?: number;
  children: ReactNode;
}

/**
 * A page with its heading on the picture of a viewer group. Further down, the picture fades into
 * the colour of the page.
 */
export function Backdrop({ title, jury, corner, children }: Props & { corner?: ReactNode }) {
  return (
    <View style={styles.page}>
      <View style={styles.picture}>
        <Theme.BackgroundImage jury={jury} />
        <VerticalGradient color={PAGE_COLOR} from={0} to={1} style={styles.fade} />
      </View>
      <PageHead>
        <H1 style={styles.title}>{title}</H1>
      </PageHead>
      {corner}
      <View style={styles.content}>{children}</View>
    </View>
  );
}

/**
 * A column of `Card`s, the white boxes of the settings. It scrolls, also when the keyboard is open.
 */
export const Cards = ({ children }: { children: ReactNode }) => (
  <FieldsScroll contentContainerStyle={styles.cards}>{children}</FieldsScroll>
);

export const Card = ({ style, ...rest }: ViewProps) => (
  <View {...rest} style={[styles.card, style]} />
);

/** A screen that the settings menu opens. */
export function SettingsPage({ title, jury, onBack, children }: Props & { onBack?: () => void }) {
  const goBack = useGoBack();
  const leave = () => {
    onBack?.();
    goBack();
  };
  return (
    <Backdrop
      title={title}
      jury={jury}
      corner={<Theme.CloseButton ringJury={jury} onClickClose={leave} />}
    >
      <Cards>{children}</Cards>
    </Backdrop>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: PAGE_COLOR },
  picture: { position: 'absolute', top: 0, left: 0, right: 0, height: height / 2 },
  fade: { top: '35%', bottom: -1 },
  title: { fontSize: rel(28), color: baseColors.black },
  content: { flex: 1 },
  cards: { gap: rel(14), paddingHorizontal: SIDE, paddingBottom: rel(40) },
  card: { gap: rel(14), padding: rel(18), borderRadius: rel(14), backgroundColor: 'white' },
});
