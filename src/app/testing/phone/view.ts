import { Component, createElement } from 'react';

/** A native view of its own kind, which is laid out with its style. */
export const view = (name: string) =>
  class extends Component<object> {
    static displayName = name;
    render = () => createElement(name, this.props);
  };
