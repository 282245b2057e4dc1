export interface KeyboardRoomProps {
  /** Its height while no keyboard is higher. */
  least?: number;
  /** What lies between its column and the screen's lower edge: so much the keyboard covers first. */
  below?: number;
}
