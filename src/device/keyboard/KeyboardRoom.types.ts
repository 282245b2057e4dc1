export interface KeyboardRoomProps {
  /** Its smallest height. */
  least?: number;
  /**
   * The distance from its column to the lower edge of the screen, which the keyboard covers first.
   */
  below?: number;
}
