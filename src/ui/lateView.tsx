import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

import { late, type LateOptions } from '@/device/late/late';
import { RenderBackground } from './pictures/RenderBackground';

interface Options extends LateOptions {
  /** Stands there until the view does: the app's background, unless something else is given. */
  meanwhile?: ReactNode;
}

type PropsOf<View> = View extends ComponentType<infer Props> ? Props & object : never;

/**
 * `const Faq = lateView(() => import('./Faq'), 'Faq')`, at the top of a module: a screen, an
 * overlay or a tab whose code comes when the app is idle, or when it is first shown.
 */
export function lateView<Module extends object, Name extends keyof Module>(
  importIt: () => Promise<Module>,
  name: Name,
  { meanwhile = <RenderBackground />, ...options }: Options = {},
) {
  const module = late(importIt, options);

  function LateView(props: PropsOf<Module[Name]>) {
    // The compiler can't follow a name that is still open to the props of its view.
    const View = module.now()?.[name] as ComponentType<typeof props> | undefined;
    const [, redraw] = useState({});
    useEffect(() => {
      if (View) return;
      module.insist().then(
        () => redraw({}),
        // Thrown while drawing, it reaches an error boundary like any other fault of the view.
        (fault: unknown) =>
          redraw(() => {
            throw fault;
          }),
      );
    }, [View]);
    return View ? <View {...props} /> : meanwhile;
  }

  /** For one who knows that the view is needed next. */
  const fetchAhead = () => void module.insist().catch(() => {});

  return Object.assign(LateView, { fetchAhead });
}
