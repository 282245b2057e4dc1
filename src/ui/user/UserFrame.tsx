import { Children, cloneElement, useState, type ReactElement } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { rel } from '@/core/deviceMetrics';
import { Image } from '../pictures/Image';
import type { ProfileTheme } from './profileTheme';
import { themeNumbered } from './themeNumbered';
import { useProfileLook, type ProfileLookProps } from './useProfileLook';

interface Props extends ProfileLookProps {
  defaultSize?: number;
  /** The avatar. The frame replaces its ring. */
  children?: ReactElement<{ hideBorder?: boolean }> | ReactElement<{ hideBorder?: boolean }>[];
}

function frameOf({ assets, local }: ProfileTheme, remote: (path: string) => string) {
  if (!local || !assets?.fr) return null;
  return local.fr ?? remote(assets.fr);
}

/** The frame that a user has chosen, around the avatar. */
export function UserFrame(props: Props) {
  const { defaultSize = rel(140), children } = props;
  const { themes, style, remote } = useProfileLook(props);
  const [size, setSize] = useState(defaultSize);
  const theme = style?.[0] ? themeNumbered(themes, style[0]) : undefined;
  const frame = theme && frameOf(theme, remote);
  const hideBorder = !!style?.[0];
  const square = { width: size, height: size };
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setSize(nativeEvent.layout.width);

  return (
    <View style={[styles.holder, square]} onLayout={measure}>
      {frame && <Image source={frame} contentFit="cover" style={[styles.frame, square]} />}
      {Children.map(children, (child) => child && cloneElement(child, { hideBorder }))}
    </View>
  );
}

const styles = StyleSheet.create({
  holder: { position: 'absolute', top: 0, pointerEvents: 'box-none' },
  // The avatar shows through a hole in the frame's picture. The hole is two thirds as wide as the
  // picture, so the picture is enlarged 1.5 times.
  frame: { position: 'absolute', top: 2, transform: [{ scale: 1.5 }], pointerEvents: 'none' },
});
