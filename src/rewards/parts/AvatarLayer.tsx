import { memo, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { parse, SvgAst, type JsxAST } from 'react-native-svg';
import { inlineStyles } from 'react-native-svg/css';

import { useReconnections } from '@/core/life/reconnections';
import { drawingAt } from '../state/avatar/avatarFiles';
import type { AvatarLayerFile } from '../state/avatar/avatarSlice';

/** By file name. Each drawing is parsed once, even if many tiles show it. */
const parsed = new Map<string, JsxAST | null>();

function drawingOf(fileName: string, text?: string | null): JsxAST | null {
  if (text && !parsed.has(fileName)) {
    try {
      parsed.set(fileName, parse(text, inlineStyles));
    } catch {
      parsed.set(fileName, null);
    }
  }
  return parsed.get(fileName) ?? null;
}

interface Props {
  asset: AvatarLayerFile;
  /** For shapes without a colour of their own. */
  colour?: string;
  size: number;
}

/** One drawing of an avatar, on top of those before it. */
export const AvatarLayer = memo(function AvatarLayer({ asset, colour, size }: Props) {
  const [, redraw] = useState({});
  const drawing = drawingOf(asset.fileName, asset.file);
  const isMissing = !drawing;
  const reconnections = useReconnections();
  useEffect(() => {
    if (!isMissing || !asset.uri) return;
    void drawingAt(asset.uri).then((text) => drawingOf(asset.fileName, text) && redraw({}));
  }, [asset, isMissing, reconnections]);

  // Leave out an undefined `fill`, because it would remove that of the drawing.
  const look = { width: size, height: size, style: styles.layer, ...(colour && { fill: colour }) };
  return <SvgAst ast={drawing} override={look} />;
});

const styles = StyleSheet.create({ layer: { position: 'absolute', top: 0, left: 0 } });
