export interface KeyboardRoomProps {
  /** Its smallest height. */
  least?: number;
  /**
   * How far its column ends above the lower edge of the screen. The keyboard covers that part
   * first.
   */
  below?: number;
}
