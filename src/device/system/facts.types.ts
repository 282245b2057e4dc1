/** Facts about the device, which don't change while the app runs. */
export interface Facts {
  os: 'ios' | 'android' | 'web';
  /** Android's API level, 0 elsewhere. */
  apiLevel: number;
  systemName: string;
  systemVersion: string;
  /** The model, not the name that its owner gave it. */
  deviceName: string;
  isTablet: boolean;
  appVersion: string;
}
