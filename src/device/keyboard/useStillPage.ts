/**
 * Call it with the keyboard's height in a view that keeps its field above the keyboard. The page
 * then stays where it is. Only browsers would move it, so this does nothing on a phone.
 */
export const useStillPage = (_keyboardHeight: number): void => {};
