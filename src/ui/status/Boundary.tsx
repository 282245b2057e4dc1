import { Component, type ReactNode } from 'react';

import { crashReports } from '@/device/reports/crashReports';

interface Props {
  children?: ReactNode;
  /** Shown instead of the children. By default nothing. */
  fallback?: ReactNode;
  onError?: () => void;
  /** After an error, the children are drawn again when this changes. */
  resetKey?: unknown;
}

interface State {
  hasError: boolean;
  resetKey?: unknown;
}

/**
 * Catches errors that its children throw while drawing, and reports them. The rest of the app goes
 * on.
 */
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
    this.props.onError?.();
  }

  render() {
    return this.state.hasError ? this.props.fallback : this.props.children;
  }
}
