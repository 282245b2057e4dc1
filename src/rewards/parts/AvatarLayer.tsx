import { memo, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { parse, SvgAst, type JsxAST } from 'react-native-svg';
import { inlineStyles } from 'react-native-svg/css';

import { useReconnections } from '@/core/life/reconnections';
import { drawingAt } from '../state/avatar/avatarFiles';
import type { AvatarLayerFile } from '../state/avatar/avatarSlice';

/** By file name. A drawing is read once, however many tiles show it. */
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
  /** For the shapes without a fill of their own. */
  colour?: string;
  size: number;
}

/** One drawing of an avatar, over those before it in its holder. */
export const AvatarLayer = memo(function AvatarLayer({ asset, colour, size }: Props) {
  const [, redraw] = useState({});
  const drawing = drawingOf(asset.fileName, asset.file);
  const isMissing = !drawing;
  const reconnections = useReconnections();
  useEffect(() => {
    if (!isMissing || !asset.uri) return;
    void drawingAt(asset.uri).then((text) => drawingOf(asset.fileName, text) && redraw({}));
  }, [asset, isMissing, reconnections]);

  // Even an undefined `fill` would erase the drawing's own.
  const look = { width: size, height: size, style: styles.layer, ...(colour && { fill: colour }) };
  return <SvgAst ast={drawing} override={look} />;
});

const styles = StyleSheet.create({ layer: { position: 'absolute', top: 0, left: 0 } });
