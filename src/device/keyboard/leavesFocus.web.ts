/** The field would lose its focus as the press begins, and the button sink away with the keyboard. */
export const leavesFocus = { onMouseDown: (event: Event) => event.preventDefault() } as object;
