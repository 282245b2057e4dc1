import {
  AndroidConfig,
  CodeGenerator,
  withAndroidColors,
  withAndroidManifest,
  withAppDelegate,
  withPodfile,
  type ConfigPlugin,
} from 'expo/config-plugins';

import { insertCode } from './insertCode';

const { mergeContents } = CodeGenerator;
const { ensureToolsAvailable, getMainApplicationOrThrow } = AndroidConfig.Manifest;

/**
 * Without its file, Firebase would end the app, so it starts only if the file is there.
 *
 * If the tap on a message has started the app, iOS reports the message only to a listener that is
 * there before this function ends. Firebase's package would listen too late, so start its listener
 * here. It has no Swift module, so call it by name.
 */
const START = `    if Bundle.main.path(forResource: "GoogleService-Info", ofType: "plist") != nil {
      FirebaseApp.configure()
      let taps = NSClassFromString("RNFBMessagingUNUserNotificationCenter") as? NSObject.Type
      let taken = taps?.perform(NSSelectorFromString("sharedInstance"))?.takeUnretainedValue()
      _ = (taken as? NSObject)?.perform(NSSelectorFromString("observe"))
    }`;

const withStart: ConfigPlugin = (config) =>
  withAppDelegate(config, (project) => {
    insertCode(project, 'firebase-import', 'import FirebaseCore', { line: /^import React$/ });
    insertCode(project, 'firebase-start', START, {
      line: /let delegate = ReactNativeDelegate\(\)/,
    });
    return project;
  });

/** Takes Firebase from CocoaPods. As Swift packages, it would need dynamic frameworks. */
const withPods: ConfigPlugin = (config) =>
  withPodfile(config, (project) => {
    const { contents } = mergeContents({
      src: project.modResults.contents,
      tag: 'firebase-pods',
      newSrc: '$RNFirebaseDisableSPM = true',
      anchor: /^target /,
      offset: 0,
      comment: '#',
    });
    project.modResults.contents = contents;
    return project;
  });

const COLOUR = 'notification_icon_color';

const withColour: ConfigPlugin = (config) =>
  withAndroidColors(config, (project) => {
    const colour = { name: COLOUR, value: '#ff00ff' };
    project.modResults = AndroidConfig.Colors.assignColorValue(project.modResults, colour);
    return project;
  });

/**
 * The icon, the colour and the channel of push messages that Android shows by itself. Firebase's
 * package has other values.
 */
const LOOK = {
  icon: { 'android:resource': '@drawable/notification_icon' },
  color: { 'android:resource': `@color/${COLOUR}`, 'tools:replace': 'android:resource' },
  channel_id: { 'android:value': 'Kvintora', 'tools:replace': 'android:value' },
};

const withLook: ConfigPlugin = (config) =>
  withAndroidManifest(config, (project) => {
    project.modResults = ensureToolsAvailable(project.modResults);
    const application = getMainApplicationOrThrow(project.modResults);
    const look = Object.entries(LOOK).map(([part, value]) => ({
      $: { 'android:name': `com.google.firebase.messaging.default_notification_${part}`, ...value },
    }));
    const names = look.map(({ $ }) => $['android:name']);
    const others = application['meta-data']?.filter(({ $ }) => !names.includes($['android:name']));
    application['meta-data'] = [...(others ?? []), ...look];
    return project;
  });

/** Prepares the native projects for push messages. Expo itself brings in Firebase's files. */
export const withFirebase: ConfigPlugin = (config) =>
  withStart(withPods(withColour(withLook(config))));
