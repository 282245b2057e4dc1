/**
 * Resolves to false when the call rejects, so awaiting it never throws.
 */
export const succeeds = (call: Promise<unknown>): Promise<boolean> =>
  call.then(
    () => true,
    () => false,
  );
