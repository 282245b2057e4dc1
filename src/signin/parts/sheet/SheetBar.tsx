/*
 * Draws the row at the head of a sheet: a logo in the middle and a cross at the right edge, each
 * of which can be left out. `StandingSheet` puts it above the scrolling content, so it stays in
 * place.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { rel } from '@/core/deviceMetrics';
import { useTexts } from '@/core/texts/texts';
import { Pressable } from '@/ui/controls/Pressable';
import { Image } from '@/ui/pictures/Image';
import { sheetColors } from './sheetColors';

/**
 * Read out in place of the logo, and also the name that `StandingSheet` gives its dialog.
 */
export const ACCOUNT_NAME = 'Brakko Konto';

const logo = require('@/assets/img/signin/brakkokonto.png');
const whiteLogo = require('@/assets/img/signin/brakkokonto_white.png');

interface Props {
  /** Without it there is no cross. */
  onClose?: () => void;
  /**
   * Switches both the logo and the stroke of the cross to white.
   */
  isWhite?: boolean;
  hasLogo?: boolean;
}

/** The top of a sheet, with a logo and a cross. */
export function SheetBar({ onClose, isWhite = false, hasLogo = true }: Props) {
  const t = useTexts('messages.general');
  return (
    <View style={styles.bar}>
      {hasLogo && (
        <Image
          source={isWhite ? whiteLogo : logo}
          accessible
          accessibilityLabel={ACCOUNT_NAME}
          contentFit="contain"
          style={styles.logo}
        />
      )}
      {onClose && (
        <Pressable
          role="button"
          aria-label={t('btn_close', 'Stäng')}
          onPress={onClose}
          style={styles.cross}
        >
          <Svg width={rel(16)} height={rel(16)} viewBox="0 0 16 16">
            <Path
              d="M1 1 15 15M15 1 1 15"
              stroke={isWhite ? 'white' : sheetColors.ink}
              strokeWidth={1.5}
              strokeLinecap="round"
            />
          </Svg>
        </Pressable>
      )}
    </View>
  );
}

/**
 * The height of the bar and both sides of the cross's press area, so the `rel(16)` drawing has
 * ample room around it. As the cross is positioned absolutely, the logo stays centred with or
 * without it.
 */
const size = rel(72);

const styles = StyleSheet.create({
  bar: { width: '100%', height: size, alignItems: 'center', justifyContent: 'center' },
  logo: { width: rel(136), height: rel(32) },
  cross: {
    position: 'absolute',
    right: 0,
    width: size,
    height: size,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
