/** The parts of React's own tree that show which elements were redrawn. */
interface Fiber {
  alternate: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
  memoizedProps: unknown;
  stateNode: unknown;
}

declare global {
  interface Window {
    bench: {
      /** How often React has changed the page. */
      commits: number;
      /**
       * The elements that each commit has drawn. They are noted only while there is a list here.
       */
      drawn?: Element[][];
      /** When the first screen can be used: the time of that frame. */
      firstScreen?: Promise<number>;
    };
  }
}

/** Runs in the page before its own scripts. It can't use anything from outside the function. */
export function watchFromInside(firstTexts: string[]): void {
  function drawnBelow(parent: Fiber, found: Element[]): Element[] {
    if (parent.child === parent.alternate?.child) return found;
    for (let fiber = parent.child; fiber; fiber = fiber.sibling) {
      const hasNewProps = fiber.memoizedProps !== fiber.alternate?.memoizedProps;
      if (hasNewProps && fiber.stateNode instanceof Element) found.push(fiber.stateNode);
      drawnBelow(fiber, found);
    }
    return found;
  }

  function canBeTouched(text: string): boolean {
    const path = `//body//*[text()=${JSON.stringify(text)}]`;
    const found = document.evaluate(path, document, null, XPathResult.FIRST_ORDERED_NODE_TYPE);
    const element = found.singleNodeValue as Element | null;
    if (!element) return false;
    const { x, y, width, height } = element.getBoundingClientRect();
    const touched = document.elementFromPoint(x + width / 2, y + height / 2);
    return (element.closest('[role=button]') ?? element).contains(touched);
  }

  const whenUsable = () =>
    new Promise<number>((resolve, reject) => {
      const end = performance.now() + 60_000;
      requestAnimationFrame(function look() {
        if (firstTexts.some(canBeTouched)) resolve(performance.now());
        else if (performance.now() < end) requestAnimationFrame(look);
        else reject(new Error('The first screen never showed.'));
      });
    });

  window.bench = { commits: 0 };
  performance.setResourceTimingBufferSize(10_000);
  // Looking at every frame would disturb other figures.
  if (location.search.includes('timed')) window.bench.firstScreen = whenUsable();

  // React reports every commit to its developer tools, also in a released build.
  const hook = {
    supportsFiber: true,
    inject: () => 1,
    onCommitFiberRoot(_renderer: number, root: { current: Fiber }) {
      window.bench.commits += 1;
      window.bench.drawn?.push(drawnBelow(root.current, []));
    },
  };
  Object.assign(window, { __REACT_DEVTOOLS_GLOBAL_HOOK__: hook });
}
