/*
 * Reads the facts once, when the module is first imported, from Expo's modules and React Native. A
 * text that the phone doesn't give becomes an empty string, so readers needn't check for null.
 */
import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { Platform } from 'react-native';

import type { Facts } from './facts.types';

export const facts: Facts = {
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  apiLevel: Platform.OS === 'android' ? Number(Platform.Version) : 0,
  // On Android, `osName` may be the long name of the build.
  systemName: Platform.OS === 'android' ? 'Android' : (Device.osName ?? ''),
  systemVersion: Device.osVersion ?? '',
  deviceName: Device.modelName ?? '',
  isTablet: Device.deviceType === Device.DeviceType.TABLET,
  isTouched: true,
  appVersion: Application.nativeApplicationVersion ?? '',
};
