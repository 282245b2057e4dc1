/** Facts about the device, which don't change while the app runs. */
export interface Facts {
  os: 'ios' | 'android' | 'web';
  /** Android's API level, 0 elsewhere. */
  apiLevel: number;
  systemName: string;
  systemVersion: string;
  /** The model, not the name that its owner gave it. */
  deviceName: string;
  /**
   * In a browser, a tablet counts as one only if it was upright when the page was loaded. Otherwise
   * it shows a phone's column.
   */
  isTablet: boolean;
  /** false on a computer with a mouse, even if its screen can be touched, too. */
  isTouched: boolean;
  appVersion: string;
}
