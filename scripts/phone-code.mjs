// The native code of the phone's projects: what the plugins expect of the app itself, and what they leave undone.
import { readFileSync } from 'node:fs';
import { giveUp } from './project.mjs';
import { PHONE_APP } from './settings.mjs';

const { identifiers, nativeInterface, splashColour, version } = PHONE_APP;

/** Where WeChat brings its answers. */
const ENTRY_ACTIVITY = `package ${identifiers.android}.wxapi;

import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

public class WXEntryActivity extends WechatResponseActivity {}
`;

/** Our own code lies in phone/native. @param {string} name */
const native = (name) => readFileSync(`phone/native/${name}`, 'utf8');

const JAVA = `app/src/main/java/${identifiers.android.replaceAll('.', '/')}`;

/** @param {string} name */
const javaClass = (name) => ({
  file: `${JAVA}/${name}.java`,
  text: `package ${identifiers.android};\n\n${native(`${name}.java`)}`,
});

/**
 * A plugin keeps the library to itself whose classes ours extend, too: we compile with the same version.
 * @param {string} plugin
 * @param {string} library
 */
function libraryOf(plugin, library) {
  const file = `node_modules/${plugin}/android/build.gradle`;
  const line = readFileSync(file, 'utf8').match(`\n *implementation (["']${library}:.*)`);
  return line
    ? `    compileOnly ${line[1]}\n`
    : giveUp(`${file} has changed: it names no "${library}".`);
}

/**
 * @param {string} file
 * @param {string} place
 * @param {string} text
 */
const after = (file, place, text) => ({ file, place, text: place + text });

const PUSH_REGISTRATION = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
`;

/** While the app is locked to landscape, so is the window over it. What opens over that window may know portrait only. */
const ORIENTATION = `
    func application(_ application: UIApplication, supportedInterfaceOrientationsFor window: UIWindow?) -> UIInterfaceOrientationMask {
        let app = window?.rootViewController
        let locked = app?.supportedInterfaceOrientations == .landscapeRight
        return locked && app?.presentedViewController?.presentedViewController == nil ? .landscapeRight : .all
    }
`;

/** The push plugin starts too late to hear of it. The page reads it with the Preferences plugin. */
const OPENED_NOTIFICATION = `
        if let opened = connectionOptions.notificationResponse?.notification.request.content.userInfo,
           let fields = try? JSONSerialization.data(withJSONObject: opened) {
            UserDefaults.standard.set(
                String(decoding: fields, as: UTF8.self), forKey: "CapacitorStorage.openedNotification")
        }
`;

const RETURN_FROM_WECHAT = `
        NotificationCenter.default.post(
            name: Notification.Name("capacitorContinueUserActivity"), object: ["userActivity": userActivity])`;

const PRIVACY = 'PrivacyInfo.xcprivacy';
const PRIVACY_FILE = `2FAD9764203C412B000D30F8 /* ${PRIVACY} */`;
const PRIVACY_RESOURCE = `2FAD9765203C412B000D30F8 /* ${PRIVACY} in Resources */`;

/**
 * Whole files, or what a place in one gives way to.
 * @type {Record<'android' | 'ios', { file: string; place?: string; text: string }[]>}
 */
export const code = {
  android: [
    // For @capacitor/inappbrowser.
    { file: 'variables.gradle', place: 'minSdkVersion = 24', text: 'minSdkVersion = 26' },
    after(
      'app/build.gradle',
      "implementation project(':capacitor-android')\n",
      libraryOf(
        '@capgo/capacitor-wechat',
        'com.tencent.mm.opensdk:wechat-sdk-android-without-mta',
      ) + libraryOf('capacitor-plugin-jpush', 'cn.jiguang.sdk:jpush'),
    ),
    { file: 'app/build.gradle', place: 'versionCode 1', text: `versionCode ${nativeInterface}` },
    { file: 'app/build.gradle', place: 'versionName "1.0"', text: `versionName "${version}"` },
    // The push library's manifest wants them; the plugin hands over the key later.
    after(
      'app/build.gradle',
      'testInstrumentationRunner "androidx.test.runner.AndroidJUnitRunner"\n',
      "        manifestPlaceholders = [JPUSH_PKGNAME: applicationId, JPUSH_APPKEY: '', JPUSH_CHANNEL: '']\n",
    ),
    // The push plugin brings Huawei's build plugin, whose older half stops newer builds.
    after('gradle.properties', 'android.useAndroidX=true', '\n\napmsInstrumentationEnabled=false'),
    { file: 'app/src/main/res/values/styles.xml', place: 'DayNight', text: 'Light' },
    // The system's own start screen would be dark on a phone in dark mode.
    after(
      'app/src/main/res/values/styles.xml',
      'parent="Theme.SplashScreen">\n',
      `        <item name="windowSplashScreenBackground">${splashColour}</item>\n`,
    ),
    { file: `${JAVA}/wxapi/WXEntryActivity.java`, text: ENTRY_ACTIVITY },
    {
      file: 'app/src/main/assets/capacitor.plugins.json',
      place: 'io.capawesome.capacitorjs.plugins.badge.BadgePlugin',
      text: `${identifiers.android}.IconBadgePlugin`,
    },
    ...[
      'IconBadgePlugin',
      'MainActivity',
      'PackageSignerPlugin',
      'PhoneApplication',
      'PushReceiver',
    ].map(javaClass),
  ],
  ios: [
    after('App/App/AppDelegate.swift', 'var window: UIWindow?\n', PUSH_REGISTRATION + ORIENTATION),
    after('App/App/SceneDelegate.swift', 'import UIKit\n', 'import UserNotifications\n'),
    after(
      'App/App/SceneDelegate.swift',
      'guard let windowScene = scene as? UIWindowScene else { return }\n',
      OPENED_NOTIFICATION,
    ),
    after(
      'App/App/SceneDelegate.swift',
      'continue userActivity: NSUserActivity) {',
      RETURN_FROM_WECHAT,
    ),
    { file: `App/App/${PRIVACY}`, text: native(PRIVACY) },
    ...[
      [
        '/* Begin PBXBuildFile section */',
        `${PRIVACY_RESOURCE} = {isa = PBXBuildFile; fileRef = ${PRIVACY_FILE}; };`,
      ],
      [
        '/* Begin PBXFileReference section */',
        `${PRIVACY_FILE} = {isa = PBXFileReference; lastKnownFileType = text.xml; path = ${PRIVACY}; sourceTree = "<group>"; };`,
      ],
      ['/* config.xml */,', `${PRIVACY_FILE},`],
      ['/* config.xml in Resources */,', `${PRIVACY_RESOURCE},`],
    ].map(([place, line]) => after('App/App.xcodeproj/project.pbxproj', place, `\n\t\t${line}`)),
  ],
};
