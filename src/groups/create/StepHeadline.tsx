/*
 * Gives the steps of creating a group the same headline and page style; the page clips whatever
 * reaches beyond its edges.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors, PAGE_COLOR } from '@/ui/colorStyles';
import { H1 } from '@/ui/text/textStyles';

export const StepHeadline = ({ children }: { children: string }) => (
  <H1 style={styles.headline}>{children}</H1>
);

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: PAGE_COLOR },
  headline: { marginBottom: rel(28), color: baseColors.black },
});

export const stepPage = styles.page;
