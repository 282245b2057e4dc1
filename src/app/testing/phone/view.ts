import { Component, createElement } from 'react';

/**
 * Stands in for a native view. Tests find it by `name`, with the props that the app has given it.
 */
export const view = (name: string) =>
  class extends Component<object> {
    static displayName = name;
    render = () => createElement(name, this.props);
  };
