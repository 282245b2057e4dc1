/*
 * Turns places that are already laid out into static HTML, with every box and piece of text at a
 * fixed position, so the browser makes no layout decisions of its own. `Page` draws the outermost
 * places, and `Box` calls itself for the places inside. `Words` draws a place's text and hands
 * views that stand within the text back to `Box`. Positions are counted from the inner edge of the
 * parent's border, so each step down subtracts that border, and for a scroller also its offset.
 */
import type { CSSProperties, ReactNode } from 'react';

import { offsetOf, isScroller, type Style } from '../layout/hosts';
import { fontOf } from '../layout/fonts';
import type { Place } from '../layout/place';
import { playedPhone } from '../layout/playedPhone';
import type { Screen } from '../layout/rules';
import { indentOf } from '../layout/texts';
import { Drawing } from './Drawing';
import { Picture } from './Picture';

const px = (value: unknown) => (typeof value === 'number' ? `${value}px` : String(value));

/** A transform as CSS writes it. On a phone it is a list of steps. */
function transformOf(steps: Style['transform']): string | undefined {
  if (typeof steps === 'string' || !steps) return steps;
  // The steps keep their order, since turning and then moving ends elsewhere than moving and then
  // turning. `[{ translateX: 10 }, { rotate: '45deg' }]` becomes `translateX(10px) rotate(45deg)`.
  return steps
    .flatMap((step) => Object.entries(Object(step)))
    .map(([name, value]) => {
      // An array in a template string is joined with commas, which is how `matrix3d` takes its
      // numbers.
      if (name === 'matrix') return `matrix3d(${value})`;
      // CSS needs a unit on lengths, but a scale must stay a bare number.
      const isLength = name === 'perspective' || name.startsWith('translate');
      return `${name}(${isLength ? px(value) : value})`;
    })
    .join(' ');
}

/** Styles that a browser understands as they are. */
const SHARED = [
  ...['backgroundColor', 'backgroundImage', 'boxShadow', 'filter', 'opacity', 'zIndex'],
  ...['borderColor', 'borderTopColor', 'borderRightColor', 'borderBottomColor', 'borderLeftColor'],
  ...['borderStyle', 'borderRadius', 'borderTopLeftRadius', 'borderTopRightRadius'],
  ...['borderBottomLeftRadius', 'borderBottomRightRadius', 'transformOrigin'],
];

/**
 * Values that are neither text nor numbers are left out. The style's own border looks come after
 * the defaults and so replace them, while the widths come from the layout, in CSS's order: top,
 * right, bottom, left.
 */
function looksOf({ style, border, host }: Place): CSSProperties {
  const given: Record<string, unknown> = { ...style };
  const looks = SHARED.filter((name) => ['string', 'number'].includes(typeof given[name]));
  return {
    borderStyle: 'solid',
    borderColor: 'black',
    ...Object.fromEntries(looks.map((name) => [name, given[name]])),
    borderWidth: [border.top, border.right, border.bottom, border.left].map(px).join(' '),
    transform: transformOf(style.transform),
    overflow: style.overflow === 'hidden' || isScroller(host) ? 'hidden' : undefined,
  };
}

function Words({ place: { text, style, border } }: { place: Place }): ReactNode {
  return text?.lines.flatMap((line, row) => {
    // `left` moves along the line: each piece starts where the one before it ended. Pieces of 30
    // and 50 in a line that starts at 10 stand at 10 and 40, and a third would stand at 90.
    let left = text.room.x - border.left + indentOf(line, text.room.width, style.textAlign);
    const baseline = text.room.y - border.top + line.baseline;
    return line.pieces.map(({ words, width, look, box }, index) => {
      const at = left;
      left += width;
      const key = `${row} ${index}`;
      if (box) {
        // A view within the text stands with its lower edge on the baseline. Its place already
        // counts from the inner edge of the border, so it gets no `shift`.
        return <Box key={key} place={{ ...box, left: at, top: baseline - box.height }} />;
      }
      const { ascent, descent } = fontOf(look.fontFamily);
      const { width: x, height: y } = look.textShadowOffset ?? { width: 0, height: 0 };
      // The span is exactly as high as the font's ascent and descent, so its text meets the
      // baseline. With an ascent of 0.9, a descent of 0.3, a size of 20 and a baseline at 30, it
      // starts at 12 and is 24 high.
      const css = {
        left: at,
        top: baseline - ascent * look.fontSize,
        color: String(look.color),
        fontFamily: look.fontFamily ?? 'Kanto-Regular',
        fontSize: look.fontSize,
        letterSpacing: look.letterSpacing,
        lineHeight: px((ascent + descent) * look.fontSize),
        textDecoration: look.textDecorationLine,
        textShadow:
          look.textShadowColor &&
          `${px(x)} ${px(y)} ${px(look.textShadowRadius ?? 0)} ${String(look.textShadowColor)}`,
      };
      return (
        <span key={key} style={css}>
          {words}
        </span>
      );
    });
  });
}

const NONE = { x: 0, y: 0 };

/**
 * Draws a view and all that is in it. Yoga measures a view's place from the outer edge of its
 * parent's border, but CSS from the inner edge. `shift` is the difference, plus how far the parent
 * is scrolled.
 */
function Box({ place, shift = NONE }: { place: Place; shift?: { x: number; y: number } }) {
  const { host, style, border, left, top, width, height, children } = place;
  if (style.display === 'none') return null;
  const offset = isScroller(host) ? offsetOf(host) : NONE;
  // With a top border of 2 and a list scrolled by 100, a child whose `top` is 150 is drawn at 48.
  const inner = { x: border.left + offset.x, y: border.top + offset.y };
  const css = { ...looksOf(place), left: left - shift.x, top: top - shift.y, width, height };
  // Among equal z-indexes, what comes later covers what comes earlier, so text lies over the
  // picture and the children over both.
  return (
    <div style={css}>
      {host.type === 'ExpoImage' && <Picture place={place} />}
      {host.type.startsWith('RNSVG') && <Drawing host={host} />}
      <Words place={place} />
      {children.map((child, index) => (
        <Box key={index} place={child} shift={inner} />
      ))}
    </div>
  );
}

/**
 * `border-box` counts the border into a div's width. `z-index: 0` makes every div a stacking
 * context, so a view's `zIndex` competes only within its parent. `pre` keeps spaces and stops the
 * browser from breaking lines anew.
 */
const CSS = `
  body { margin: 0; overflow: hidden; background: white }
  div { position: absolute; box-sizing: border-box; z-index: 0 }
  span { position: absolute; white-space: pre }
  svg, img { position: absolute; width: 100%; height: 100% }
  .system { z-index: 9999; background: #f0f3; outline: 1px solid #f0f }`;

/** A web page that shows a screen as it was laid out. The parts that the system covers are pink. */
export function Page({ places, screen }: { places: Place[]; screen: Screen }) {
  // The notch is centred: on a screen 400 wide, one of 120 starts at 140.
  const { width, height, bottom, notch } = screen;
  return (
    <html lang="sv">
      <head>
        <meta charSet="utf-8" />
        <title>{playedPhone.name}</title>
        <link rel="stylesheet" href="fonts.css" />
        <style>{CSS}</style>
      </head>
      <body>
        <div style={{ width, height, overflow: 'hidden' }}>
          {places.map((place, index) => (
            <Box key={index} place={place} />
          ))}
          <div className="system" style={{ width, height: bottom, bottom: 0 }} />
          {notch && (
            <div className="system" style={{ ...notch, left: (width - notch.width) / 2 }} />
          )}
        </div>
      </body>
    </html>
  );
}
