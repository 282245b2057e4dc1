export interface KeyboardRoomProps {
  /** The height of this view while no keyboard is open. With a keyboard, it is never lower. */
  least?: number;
  /**
   * How much of the screen lies below this view. The keyboard covers that part first, so this view
   * grows by that much less.
   */
  below?: number;
}
