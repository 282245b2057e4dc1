import { useEffect } from 'react';

let forms = 0;

/** Whether the viewer has written or chosen something that is lost if the app leads them away. */
export const hasUnsaved = (): boolean => forms > 0;

/** For a form: says whether the viewer has written or chosen something there that isn't saved. */
export function useUnsaved(isUnsaved: boolean): void {
  useEffect(() => {
    if (!isUnsaved) return;
    forms += 1;
    return () => void (forms -= 1);
  }, [isUnsaved]);
}
