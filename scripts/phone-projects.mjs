// What the phone's projects need beyond what the platform command gives them.
import { readFileSync } from 'node:fs';
import { PHONE_APP } from './settings.mjs';

const { identifiers, nativeInterface, permissions, version, weChat } = PHONE_APP;

/** @param {string} file */
const dependencies = (file) => Object.keys(JSON.parse(readFileSync(file, 'utf8')).dependencies);

/** Of the platform command. @param {'android' | 'ios'} platform */
export const capacitorConfig = (platform) => ({
  appId: identifiers[platform],
  appName: PHONE_APP.name,
  webDir: '../dist/phone/browser',
  // Those that are no plugins, it leaves out by itself.
  includePlugins: [...dependencies('package.json'), ...dependencies('phone/package.json')],
  ...(platform === 'android' && {
    // An older one can't read the screen content, and gets this page in its place.
    android: { minWebViewVersion: 98 },
    server: { errorPath: 'assets/old-web-view.html' },
  }),
  plugins: {
    // An iPhone's icon keeps its count by itself: the package would bring back that of a former user.
    Badge: { persist: platform === 'android' },
    SplashScreen: { launchAutoHide: false },
    JPush: { appKey: process.env['JPUSH_APP_KEY'] ?? '' },
    CapacitorWechat: weChat,
    // Screen content that has not started by then gives way to the one before.
    LiveUpdate: { readyTimeout: 10_000, autoBlockRolledBackBundles: true, autoDeleteBundles: true },
  },
});

/** Permissions that the push service's package brings for features that this app has not. */
const UNUSED = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'ACCESS_BACKGROUND_LOCATION',
  'READ_PHONE_STATE',
  'GET_TASKS',
];

/** @param {string} name */
const permission = (name, more = '') =>
  `<uses-permission android:name="android.permission.${name}" ${more}/>`;

/** Of `trapeze`, by platform. */
export const changes = {
  android: {
    versionName: version,
    versionCode: nativeInterface,
    manifest: [
      {
        target: 'manifest',
        attrs: { 'xmlns:tools': 'http://schemas.android.com/tools' },
      },
      // The app hands its own upgrades to the installer.
      { target: 'manifest', inject: permission('REQUEST_INSTALL_PACKAGES') },
      ...UNUSED.map((name) => ({
        target: 'manifest',
        inject: permission(name, 'tools:node="remove"'),
      })),
      { target: 'manifest', inject: '<queries><package android:name="com.tencent.mm"/></queries>' },
      {
        target: 'manifest/application',
        inject: `<activity android:name=".wxapi.WXEntryActivity" android:exported="true"
          android:launchMode="singleTask" android:theme="@android:style/Theme.Translucent.NoTitleBar"/>`,
      },
    ],
  },
  ios: {
    version,
    buildNumber: nativeInterface,
    buildSettings: { IPHONEOS_DEPLOYMENT_TARGET: '15.4' },
    plist: [
      {
        entries: [
          {
            // The system's own texts, such as those of the camera.
            CFBundleDevelopmentRegion: 'zh_CN',
            ...permissions,
            LSApplicationQueriesSchemes: ['weixin', 'weixinULAPI', 'weixinURLParamsAPI'],
            CFBundleURLTypes: [
              {
                CFBundleTypeRole: 'Editor',
                CFBundleURLName: 'weixin',
                CFBundleURLSchemes: [weChat.appId],
              },
            ],
          },
        ],
      },
    ],
    entitlements: [
      { 'aps-environment': 'development' },
      {
        'com.apple.developer.associated-domains': [
          `applinks:${new URL(weChat.universalLink).host}`,
        ],
      },
    ],
  },
};

/** Where WeChat brings its answers. */
const ENTRY_ACTIVITY = `package ${identifiers.android}.wxapi;

import ee.forgr.plugin.capacitor_wechat.WechatResponseActivity;

public class WXEntryActivity extends WechatResponseActivity {}
`;

const PUSH_REGISTRATION = `
    func application(_ application: UIApplication, didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data) {
        NotificationCenter.default.post(name: .capacitorDidRegisterForRemoteNotifications, object: deviceToken)
    }

    func application(_ application: UIApplication, didFailToRegisterForRemoteNotificationsWithError error: Error) {
        NotificationCenter.default.post(name: .capacitorDidFailToRegisterForRemoteNotifications, object: error)
    }
`;

const RETURN_FROM_WECHAT = `
        NotificationCenter.default.post(
            name: Notification.Name("capacitorContinueUserActivity"), object: ["userActivity": userActivity])`;

/**
 * Code that the plugins expect of the app itself: whole files, or what comes after a place in one.
 * @type {Record<'android' | 'ios', { file: string; after?: string; text: string }[]>}
 */
export const code = {
  android: [
    {
      file: `app/src/main/java/${identifiers.android.replaceAll('.', '/')}/wxapi/WXEntryActivity.java`,
      text: ENTRY_ACTIVITY,
    },
  ],
  ios: [
    {
      file: 'App/App/AppDelegate.swift',
      after: 'var window: UIWindow?\n',
      text: PUSH_REGISTRATION,
    },
    {
      file: 'App/App/SceneDelegate.swift',
      after: 'continue userActivity: NSUserActivity) {',
      text: RETURN_FROM_WECHAT,
    },
  ],
};
