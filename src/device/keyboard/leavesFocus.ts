/** For a button beside a field. On a phone a press takes no focus anyway. */
export const leavesFocus = {};
