import { crashReports } from '@/device/reports/crashReports';
import { facts } from '@/device/system/facts';
import { build } from '@/core/settings/build';

/**
 * Call it once there is a screen. On Android a push message runs the app's code without one, on very
 * many phones at once.
 */
export function reportCrashes(): void {
  if (build.environment === 'dev' || !build.crashReports) return;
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
