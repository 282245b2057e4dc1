import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

import type { Facts } from './facts.types';

// A plain status bar is 20 to 24 points high.
const LOWEST_NOTCH = 30;

const insets = initialWindowMetrics?.insets;

export const facts: Facts = {
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  apiLevel: Platform.OS === 'android' ? Number(Platform.Version) : 0,
  systemName: Device.osName ?? '',
  systemVersion: Device.osVersion ?? '',
  deviceName: Device.modelName ?? '',
  isTablet: Device.deviceType === Device.DeviceType.TABLET,
  hasNotch: !!insets && Math.max(insets.top, insets.left, insets.right) >= LOWEST_NOTCH,
  appVersion: Application.nativeApplicationVersion ?? '',
};
