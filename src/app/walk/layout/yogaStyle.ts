/*
 * Passes a view's style on to its Yoga node, so that Yoga can lay the view out. As the module
 * loads, its loops fill one map from style names to functions that call a setter. `dress` then
 * looks up each given style in that map and passes over names that have no entry. The setters are
 * found by name at run time, so the type checker can't catch a misspelt one: the call throws once
 * such a style is used.
 */
import { Edge, Gutter, type Node, type Yoga } from 'yoga-layout/load';

import type { Style } from './hosts';

type Dress = (node: Node, value: unknown, yoga: Yoga) => void;

/**
 * By a style's name: the function that passes the style on to Yoga. Styles that don't change the
 * layout, such as colours, have none.
 */
const dresses = new Map<string, Dress>();

const call = (node: Node, setter: string, ...values: unknown[]) =>
  void Reflect.apply(Reflect.get(node, setter), node, values);

const capital = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);

for (const name of [
  ...['width', 'height', 'minWidth', 'minHeight', 'maxWidth', 'maxHeight', 'aspectRatio'],
  ...['flex', 'flexGrow', 'flexShrink', 'flexBasis'],
]) {
  const setter = `set${capital(name)}`;
  dresses.set(name, (node, value) => call(node, setter, value));
}

const EDGES: [string, Edge][] = [
  ['', Edge.All],
  ['Left', Edge.Left],
  ['Top', Edge.Top],
  ['Right', Edge.Right],
  ['Bottom', Edge.Bottom],
  ['Start', Edge.Start],
  ['End', Edge.End],
  ['Horizontal', Edge.Horizontal],
  ['Vertical', Edge.Vertical],
];
for (const [name, edge] of EDGES) {
  dresses.set(`margin${name}`, (node, value) => call(node, 'setMargin', edge, value));
  dresses.set(`padding${name}`, (node, value) => call(node, 'setPadding', edge, value));
  dresses.set(`border${name}Width`, (node, value) => call(node, 'setBorder', edge, value));
  // 'Left' gives the style `left`. The empty name, which means all edges, gives `inset`.
  const side = name.toLowerCase() || 'inset';
  dresses.set(side, (node, value) => call(node, 'setPosition', edge, value));
}

dresses.set('gap', (node, value) => call(node, 'setGap', Gutter.All, value));
dresses.set('rowGap', (node, value) => call(node, 'setGap', Gutter.Row, value));
dresses.set('columnGap', (node, value) => call(node, 'setGap', Gutter.Column, value));

/** A style's name, and how Yoga's constants for its values begin. */
const CHOICES: [string, string][] = [
  ['flexDirection', 'FLEX_DIRECTION'],
  ['flexWrap', 'WRAP'],
  ['alignItems', 'ALIGN'],
  ['alignSelf', 'ALIGN'],
  ['alignContent', 'ALIGN'],
  ['justifyContent', 'JUSTIFY'],
  ['display', 'DISPLAY'],
  ['overflow', 'OVERFLOW'],
  ['position', 'POSITION_TYPE'],
  ['boxSizing', 'BOX_SIZING'],
];
for (const [name, kind] of CHOICES) {
  // `setPosition` already takes the offsets such as `left`, so `position` needs a setter with
  // another name.
  const setter = name === 'position' ? 'setPositionType' : `set${capital(name)}`;
  dresses.set(name, (node, value, yoga) => {
    // The constants have underscores where styles have hyphens: `justifyContent: 'space-between'`
    // becomes `JUSTIFY_SPACE_BETWEEN`. As `nowrap` has no hyphen to replace, it gets one first and
    // ends as `WRAP_NO_WRAP`.
    const word = value === 'nowrap' ? 'no-wrap' : String(value);
    const constant = Reflect.get(yoga, `${kind}_${word.replace(/-/g, '_').toUpperCase()}`);
    if (constant === undefined) throw new Error(`A phone knows no "${name}: ${word}".`);
    call(node, setter, constant);
  });
}

export function dress(yoga: Yoga, node: Node, style: Style): void {
  const given: Record<string, unknown> = { ...style };
  for (const name in given) {
    const value = given[name];
    // An absent value reaches no setter, so the node keeps what it had.
    if (value !== undefined && value !== null) dresses.get(name)?.(node, value, yoga);
  }
}
