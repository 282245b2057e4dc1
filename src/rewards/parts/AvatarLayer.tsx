import { memo, useEffect, useId, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { parse, SvgAst, type JsxAST } from 'react-native-svg';
import { inlineStyles } from 'react-native-svg/css';

import { PICTURE_PACE, useAnotherTry } from '@/core/life/tries';
import { whileWanted } from '@/core/values/lateAnswers';
import { drawingAt } from '../state/avatar/avatarFiles';
import type { AvatarLayerFile } from '../state/avatar/avatarSlice';

const parseDrawing = (text: string) => parse(text, inlineStyles);

interface Drawing {
  shared: JsxAST | null;
  /**
   * Kept only if the shapes refer to ids, such as that of a gradient: then each picture parses the
   * text again (`withOwnNames`).
   */
  text?: string;
}

/** The drawings by file name. Each is parsed only once, unless it has a `text`. */
const parsed = new Map<string, Drawing>();

function drawingOf(fileName: string, text?: string | null): Drawing | undefined {
  if (text && !parsed.has(fileName)) {
    try {
      parsed.set(fileName, {
        shared: parseDrawing(text),
        ...(/url\(#|href=.#/.test(text) && { text }),
      });
    } catch {
      parsed.set(fileName, { shared: null });
    }
  }
  return parsed.get(fileName);
}

/**
 * The ids in an svg must be unique in the whole page, but all drawings use the same ones. So each
 * picture gets ids of its own.
 */
const withOwnNames = (text: string, own: string) =>
  text.replace(/\sid=["']|url\(["']?#|href=["']#/g, (before) => before + own);

interface Props {
  asset: AvatarLayerFile;
  /** For shapes without a colour of their own. */
  colour?: string;
  size: number;
}

/** One of the drawings that make up an avatar. They lie on top of each other. */
export const AvatarLayer = memo(function AvatarLayer({ asset, colour, size }: Props) {
  const [, redraw] = useState({});
  const own = useId().replace(/\W/g, '');
  const { shared, text } = drawingOf(asset.fileName, asset.file) ?? {};
  const drawing = useMemo(
    () => (text ? parseDrawing(withOwnNames(text, own)) : (shared ?? null)),
    [shared, text, own],
  );
  const isMissing = !drawing;
  const { tries, onFailure } = useAnotherTry(PICTURE_PACE);
  useEffect(() => {
    if (!isMissing || !asset.uri) return;
    return whileWanted(drawingAt(asset.uri), (text) => {
      if (drawingOf(asset.fileName, text)?.shared) redraw({});
      else onFailure();
    });
  }, [asset, isMissing, tries, onFailure]);

  // Leave out `fill` if there is no colour: an undefined `fill` would remove the drawing's own.
  const look = { width: size, height: size, style: styles.layer, ...(colour && { fill: colour }) };
  return <SvgAst ast={drawing} override={look} />;
});

const styles = StyleSheet.create({ layer: { position: 'absolute', top: 0, left: 0 } });
