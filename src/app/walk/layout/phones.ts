interface Phone {
  os: 'android' | 'ios';
  isTablet?: boolean;
  /** In points, held upright. */
  width: number;
  height: number;
  /** How many pixels a point has. The layout moves the edges of boxes to whole pixels. */
  scale: number;
  /**
   * The insets: the room that the system needs at the upper and lower edge. The app hides the
   * status bar, but still keeps text and controls out of the upper room, because a camera may be
   * there.
   */
  top: number;
  bottom: number;
  /** The cutout for the camera, in the middle of the screen's upper edge. */
  notch?: { top: number; width: number; height: number };
}

/** The phones that tests can simulate, and of which `npm run phones` saves pictures. */
export const phones = {
  android: {
    os: 'android',
    width: 412,
    height: 892,
    scale: 2.625,
    top: 24,
    bottom: 48,
    notch: { top: 8, width: 18, height: 18 },
  },
  'android-small': { os: 'android', width: 360, height: 640, scale: 2, top: 24, bottom: 48 },
  iphone: {
    os: 'ios',
    width: 390,
    height: 844,
    scale: 3,
    top: 47,
    bottom: 34,
    notch: { top: 0, width: 162, height: 33 },
  },
  'iphone-se': { os: 'ios', width: 320, height: 568, scale: 2, top: 20, bottom: 0 },
  ipad: { os: 'ios', isTablet: true, width: 820, height: 1180, scale: 2, top: 24, bottom: 20 },
} satisfies Record<string, Phone>;

export type PhoneName = keyof typeof phones;
