export interface KeyboardRoomProps {
  /** Its height while no keyboard is higher. */
  least?: number;
}
