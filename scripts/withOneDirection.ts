import { AndroidConfig, withAndroidManifest, type ConfigPlugin } from 'expo/config-plugins';

/**
 * Swedish and English are read from the left, so the app is never mirrored, also where the phone's
 * language is read from the right. iOS decides that by the app's languages, which `app.config.ts`
 * lists.
 */
export const withOneDirection: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    const manifest = AndroidConfig.Manifest.ensureToolsAvailable(project.modResults);
    const { $ } = AndroidConfig.Manifest.getMainApplicationOrThrow(manifest);
    $['android:supportsRtl'] = 'false';
    // The manifests of packages may say otherwise, so this one replaces their value.
    const replaced = new Set(($['tools:replace'] ?? '').split(',').filter(Boolean));
    $['tools:replace'] = [...replaced.add('android:supportsRtl')].join();
    return { ...project, modResults: manifest };
  });
