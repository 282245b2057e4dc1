import { StyleSheet } from 'react-native';

/*
 * A browser turns every style into CSS as soon as its module runs, even if it is never drawn. This
 * module delays that until the style is first read.
 */

const { create } = StyleSheet;

function createOnDemand(styles: Record<string, object>): Record<string, object> {
  const onDemand = {};
  for (const [name, style] of Object.entries(styles)) {
    let made: object | undefined;
    const get = () => (made ??= create({ [name]: style })[name]);
    Object.defineProperty(onDemand, name, { get, enumerable: true });
  }
  return onDemand;
}

Object.assign(StyleSheet, { create: createOnDemand });
