/** Whether less than three minutes are left until a deadline; one that nobody knows may be near. */
export const closesSoon = (deadline?: number): boolean =>
  !deadline || deadline - Date.now() < 3 * 60_000;
