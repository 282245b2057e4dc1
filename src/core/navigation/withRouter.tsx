import type { ComponentType } from 'react';
import {
  useLocation,
  useNavigate,
  useParams,
  type Location,
  type NavigateFunction,
} from 'react-router';

export interface RouterProp {
  router: {
    location: Location;
    navigate: NavigateFunction;
    /** The path's parameters; an optional one that is missing has no value. */
    params: Readonly<Record<string, string | undefined>>;
  };
}

/** @public For screens that take the router as a prop. */
export function withRouter<Props extends object>(Screen: ComponentType<Props & RouterProp>) {
  return function ComponentWithRouterProp(props: Omit<Props, 'router'>) {
    const router = { location: useLocation(), navigate: useNavigate(), params: useParams() };
    return <Screen {...(props as Props)} router={router} />;
  };
}
