/**
 * Keeps the focus in the field. Otherwise the press would close the keyboard, and the button would
 * move away under the finger.
 */
export const keepsFieldFocused = {
  onMouseDown: (event: Event) => event.preventDefault(),
} as object;
