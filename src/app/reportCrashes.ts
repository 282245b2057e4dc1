import { crashReports } from '@/device/reports/crashReports';
import { facts } from '@/device/system/facts';
import { build } from '@/core/settings/build';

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
