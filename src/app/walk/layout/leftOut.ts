import { android } from '@/core/platform';
import type { Host, Style } from './hosts';

const isVisible = (color: unknown) => !!color && color !== 'transparent';

/** What makes a phone draw a view. */
const hasLook = (style: Style): boolean =>
  isVisible(style.backgroundColor) ||
  isVisible(style.shadowColor) ||
  (style.opacity ?? 1) !== 1 ||
  (style.overflow ?? 'visible') !== 'visible' ||
  style.display === 'none' ||
  Object.keys(style).some((name) =>
    /^(border.*Width|transform|zIndex|boxShadow|filter|.*ackgroundImage|outlineWidth)$/.test(name),
  ) ||
  (android && !!style.elevation);

const HEARS = /^on(Touch|Responder|(Start|Move)Should|Click|Pointer)/;

const hasUse = (props: Host['props'], style: Style): boolean =>
  props.collapsable === false ||
  !!(props.testID ?? props.nativeID ?? props.id) ||
  !!(props.accessible || props['aria-hidden'] || props['aria-modal']) ||
  (android && props.tabIndex === 0) ||
  /^(none|box-only)$/.test(String(style.pointerEvents ?? props.pointerEvents)) ||
  Object.keys(props).some((name) => HEARS.test(name) && props[name]);

/** Phones leave out a view that only places others. Those then stand beside it, not in it. */
export const isLeftOut = ({ type, props }: Host, style: Style): boolean =>
  type === 'View' && !hasLook(style) && !hasUse(props, style);
