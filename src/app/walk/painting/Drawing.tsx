import { Children, createElement, isValidElement, type ReactNode } from 'react';

import { childHosts, givenTo, type Host } from '../layout/hosts';

const ATTRIBUTES = [
  ...['d', 'points', 'x', 'y', 'width', 'height', 'cx', 'cy', 'r', 'rx', 'ry', 'id', 'href'],
  ...['x1', 'y1', 'x2', 'y2', 'fx', 'fy', 'gradientUnits', 'offset', 'stopColor', 'stopOpacity'],
  ...['fill', 'fillOpacity', 'fillRule', 'opacity', 'clipPath', 'clipRule', 'mask', 'viewBox'],
  ...['stroke', 'strokeWidth', 'strokeOpacity', 'strokeLinecap', 'strokeLinejoin'],
  ...['strokeDasharray', 'strokeDashoffset', 'preserveAspectRatio'],
];

const attributesOf = (props: Record<string, unknown>) =>
  Object.fromEntries(
    ATTRIBUTES.filter((name) => /^(string|number)$/.test(typeof props[name])).map((name) => [
      name,
      props[name],
    ]),
  );

const TAGS: Record<string, string> = { SvgView: 'svg', SvgViewAndroid: 'svg', Group: 'g' };

/**
 * A gradient turns its stops into numbers for its native view. So read the stops from the children
 * that the app has given the gradient.
 */
const stopsOf = (children: ReactNode) =>
  Children.toArray(children).map((stop, key) =>
    isValidElement<Record<string, unknown>>(stop)
      ? createElement('stop', { key, ...attributesOf(stop.props) })
      : null,
  );

/** Draws one of the app's svgs on a web page, from the props that the app has given its shapes. */
export function Drawing({ host }: { host: Host }): ReactNode {
  const kind = host.type.replace('RNSVG', '');
  const tag = TAGS[kind] ?? kind.charAt(0).toLowerCase() + kind.slice(1);
  const given = givenTo(host);
  const { value: animated } = Object(given.jestAnimatedProps);
  const attributes: Record<string, unknown> = attributesOf({ ...given, ...animated });
  const { matrix } = host.props;
  if (Array.isArray(matrix)) attributes.transform = `matrix(${matrix.join(' ')})`;
  // The element around the svg has the right size already, so fill that.
  if (tag === 'svg') Object.assign(attributes, { width: '100%', height: '100%' });
  const children = tag.endsWith('Gradient')
    ? stopsOf(Object(given).children)
    : childHosts(host).map((child, key) => createElement(Drawing, { key, host: child }));
  return createElement(tag, attributes, ...children);
}
