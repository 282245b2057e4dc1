/*
 * Puts a Kotlin receiver for notification events into the generated Android project. One step
 * copies its source, the other names it in the manifest; Android needs both, as the manifest
 * refers to the class by name.
 */
import { copyFileSync, mkdirSync } from 'node:fs';
import { dirname, join } from 'node:path';

import {
  AndroidConfig,
  withAndroidManifest,
  withDangerousMod,
  type ConfigPlugin,
} from 'expo/config-plugins';

const SOURCE = 'src/device/network/PushMessages.kt';

const withCode: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    'android',
    (project) => {
      const { projectRoot, platformProjectRoot } = project.modRequest;
      const copy = join(platformProjectRoot, 'app/src/main/java/kvintora/PushMessages.kt');
      mkdirSync(dirname(copy), { recursive: true });
      // Replaces an earlier copy, so edits belong in `SOURCE`.
      copyFileSync(join(projectRoot, SOURCE), copy);
      return project;
    },
  ]);

const withReceiver: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(project.modResults);
    const name = 'kvintora.PushMessages';
    // Drops an entry from an earlier run, so that the receiver isn't listed twice. The manifest
    // may have no receivers yet.
    const others = application.receiver?.filter(({ $ }) => $['android:name'] !== name) ?? [];
    const event = 'expo.modules.notifications.NOTIFICATION_EVENT';
    // Android 12 and later demand a value for `exported` where there is an intent filter. With
    // `false`, other apps can't send to this receiver.
    application.receiver = [
      ...others,
      {
        $: { 'android:name': name, 'android:exported': 'false' },
        'intent-filter': [{ action: [{ $: { 'android:name': event } }] }],
      },
    ];
    return project;
  });

/** Adds Android's half of `push.ts` to the native project. */
export const withPushMessages: ConfigPlugin = (config) => withReceiver(withCode(config));
