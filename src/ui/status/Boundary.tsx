import { Component, type ReactNode } from 'react';

import { crashReports } from '@/device/reports/crashReports';

interface Props {
  children?: ReactNode;
  /** Stands in their place; without it the place stays empty. */
  fallback?: ReactNode;
  /** Whenever this changes, the children get another chance. */
  resetKey?: unknown;
}

interface State {
  hasError: boolean;
  resetKey?: unknown;
}

/** Keeps a fault in drawing its children from the rest of the app, and reports it. */
export class Boundary extends Component<Props, State> {
  state: State = { hasError: false, resetKey: this.props.resetKey };

  static getDerivedStateFromError() {
    return { hasError: true };
  }

  static getDerivedStateFromProps({ resetKey }: Props, state: State) {
    return resetKey === state.resetKey ? null : { hasError: false, resetKey };
  }

  componentDidCatch(error: unknown) {
    crashReports.capture(error);
  }

  render() {
    return this.state.hasError ? this.props.fallback : this.props.children;
  }
}
