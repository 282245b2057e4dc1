/*
 * Presets `Button` as the black button that leads on from a page of the sheet. The caller's props
 * are spread last, so a given `color` replaces the black, while the label comes from `t`.
 */
import { StyleSheet } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import type { Texts } from '@/core/texts/texts';
import { Button } from '../Button';

interface Props {
  t: Texts;
  loading?: boolean;
  color?: string;
  onPress: () => void;
}

export const ContinueButton = ({ t, ...rest }: Props) => (
  <Button
    label={t('btn_continue', 'Fortsätt')}
    color="black"
    tcolor="white"
    angleRight
    style={styles.button}
    {...rest}
  />
);

const styles = StyleSheet.create({ button: { marginTop: rel(20) } });
