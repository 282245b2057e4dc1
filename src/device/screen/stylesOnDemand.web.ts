import { StyleSheet } from 'react-native';

/*
 * In a browser every style becomes rules of a style sheet as soon as its module runs, drawn or not.
 * From here on that waits until the style is first asked for.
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
