/*
 * Gives the tabs of the artist pages one look, by adding fixed styling to the props that it hands
 * on to `KeptTabs`.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { baseColors } from '@/ui/colorStyles';
import { KeptTabs } from '@/ui/pages/KeptTabs';
import type { TopTab } from '@/ui/pages/TopTabs';

interface Props {
  tabs: TopTab[];
  initial?: string;
  color: string;
}

/**
 * The fixed props follow the spread, so they win over props of the same name.
 */
export const ArtistTabs = (props: Props) => (
  <KeptTabs
    {...props}
    lineHeight={3}
    inactiveColor={baseColors.midgray}
    labelStyle={styles.label}
  />
);

const styles = StyleSheet.create({ label: { fontSize: rel(15) } });
