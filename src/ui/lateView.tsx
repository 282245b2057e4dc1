import { useEffect, useState, type ComponentType, type ReactNode } from 'react';

import { late, type LateOptions } from '@/device/late/late';
import { RenderBackground } from './pictures/RenderBackground';

interface Options extends LateOptions {
  /** Shown until the view is loaded. By default the app's background. */
  meanwhile?: ReactNode;
}

type PropsOf<View> = View extends ComponentType<infer Props> ? Props & object : never;

/**
 * A screen, an overlay or a tab whose code is loaded when the app is idle, or when it is first
 * shown. Write `const Faq = lateView(() => import('./Faq'), 'Faq')` at the top of a file.
 */
export function lateView<Module extends object, Name extends keyof Module>(
  importIt: () => Promise<Module>,
  name: Name,
  { meanwhile = <RenderBackground />, ...options }: Options = {},
) {
  const module = late(importIt, options);

  function LateView(props: PropsOf<Module[Name]>) {
    // Tell the compiler which props the view has. It can't find that out, because it doesn't know
    // the view's `name` yet.
    const View = module.now()?.[name] as ComponentType<typeof props> | undefined;
    const [, redraw] = useState({});
    useEffect(() => {
      if (View) return;
      module.insist().then(
        () => redraw({}),
        // Throw the fault while drawing, so that an error boundary catches it.
        (fault: unknown) =>
          redraw(() => {
            throw fault;
          }),
      );
    }, [View]);
    return View ? <View {...props} /> : meanwhile;
  }

  /** Loads the view now. Call it if the view will be needed next. */
  const fetchAhead = () => void module.insist().catch(() => {});

  return Object.assign(LateView, { fetchAhead });
}
