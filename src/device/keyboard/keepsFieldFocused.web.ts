/**
 * For a button beside a field: keeps the focus in the field when the button is pressed. Otherwise
 * the keyboard would close, and the button would move away under the finger.
 */
export const keepsFieldFocused = {
  onMouseDown: (event: Event) => event.preventDefault(),
} as object;
