/*
 * Draws an image view as an `img`, or as a coloured area cut out by the picture if it has a tint.
 * The source is tried first, then the placeholder, and without an address for either nothing is
 * drawn.
 */
import { File } from 'expo-file-system';
import type { CSSProperties } from 'react';

import { assetFile } from '../layout/assetFile';
import type { Place } from '../layout/place';

/** The address of a picture in the web page that `paint` makes of a screen. */
function addressOf(source: unknown): string | undefined {
  // Of several sources, only the first is used.
  const one = Array.isArray(source) ? source[0] : source;
  if (typeof one === 'number') return `file://${assetFile(one)}`;
  const address = typeof one === 'string' ? one : Object(one).uri;
  if (!address?.startsWith('file:')) return address;
  // The file's bytes go into the page itself. A missing file gives `undefined`, which lets the
  // placeholder take over.
  const file = new File(address);
  return file.exists
    ? `data:;base64,${Buffer.from(file.bytesSync()).toString('base64')}`
    : undefined;
}

function positionOf(position: unknown): string {
  if (typeof position !== 'object' || !position) return String(position ?? 'center');
  // `{ top: 10, left: '50%' }` becomes `top 10px left 50%`.
  const sides = Object.entries(position);
  return sides.map(([side, at]) => `${side} ${typeof at === 'number' ? `${at}px` : at}`).join(' ');
}

export function Picture({ place: { host, style } }: { place: Place }) {
  const { source, placeholder, contentFit, contentPosition, tintColor, blurRadius } = host.props;
  const address = addressOf(source) ?? addressOf(placeholder);
  if (!address) return null;
  const fit = (contentFit ?? 'cover') as CSSProperties['objectFit'];
  const position = positionOf(contentPosition);
  const tint = tintColor ?? style.tintColor;
  if (tint) {
    // A mask's size has no keyword `fill`, so stretching is written as two percentages.
    const size = fit === 'fill' ? '100% 100%' : fit;
    const mask = `url("${address}") ${position} / ${size} no-repeat`;
    return <div style={{ inset: 0, background: String(tint), mask }} />;
  }
  const filter = blurRadius ? `blur(${blurRadius}px)` : undefined;
  return <img src={address} alt="" style={{ objectFit: fit, objectPosition: position, filter }} />;
}
