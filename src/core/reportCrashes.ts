/*
 * Starts crash reporting with the build's endpoint and environment, and tags it with the app's
 * version, system and device.
 */
import { crashReports } from '@/device/crashReports';
import { facts } from '@/device/facts';
import { build } from './build';

export function reportCrashes(): void {
  crashReports.start({
    endpoint: build.crashReports,
    environment: build.environment,
    tags: {
      version: facts.appVersion,
      os: `${facts.systemName} ${facts.systemVersion}`,
      device: facts.deviceName,
    },
  });
}
