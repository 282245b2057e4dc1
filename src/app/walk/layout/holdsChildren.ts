import { android } from '@/core/platform';
import type { Host, Style } from './hosts';

const HEARS = /^on(Touch|Responder|(Start|Move)Should|Click|Pointer)/;

/**
 * Whether a view keeps its children on a phone. If a view only lays out its children, React Native
 * puts them into its parent. The view itself then stays only if it has something to draw, such as a
 * background.
 */
export const holdsChildren = ({ type, props }: Host, style: Style): boolean =>
  type !== 'View' ||
  props.collapsable === false ||
  !!(props.nativeID ?? props.id) ||
  !!(props.accessible || props['aria-hidden']) ||
  Object.keys(props).some((name) => HEARS.test(name) && props[name]) ||
  /^(none|box-only)$/.test(String(style.pointerEvents ?? props.pointerEvents)) ||
  /^(hidden|scroll)$/.test(String(style.overflow)) ||
  (style.opacity ?? 1) !== 1 ||
  !!(style.transform ?? style.zIndex ?? style.shadowColor ?? style.filter) ||
  (android && !!style.elevation);
