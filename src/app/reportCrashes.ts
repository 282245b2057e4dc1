import { crashReports } from '@/device/reports/crashReports';
import { facts } from '@/device/system/facts';
import { build } from '@/core/settings/build';

/**
 * Call it only when there is a screen. On Android, a push message also runs the app's code without
 * a screen. That happens on very many phones at once, so none of them may call a service then.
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
