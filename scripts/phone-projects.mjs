// What the phone's projects need beyond what the platform command gives them.
import { readFileSync } from 'node:fs';
import { PHONE_APP, SETTINGS } from './settings.mjs';

const { identifiers, nativeInterface, permissions, version, weChat } = PHONE_APP;

/** @param {string} file */
const dependencies = (file) => Object.keys(JSON.parse(readFileSync(file, 'utf8')).dependencies);

/** Phones refuse what is not encrypted, as some development servers are. @param {string} serverSet */
const unencrypted = (serverSet) =>
  Object.values(SETTINGS.servers[serverSet]).some((address) => address.startsWith('http:'));

/**
 * Of the platform command.
 * @param {'android' | 'ios'} platform
 * @param {string} serverSet
 */
export const capacitorConfig = (platform, serverSet) => ({
  appId: identifiers[platform],
  appName: PHONE_APP.name,
  webDir: '../dist/phone/browser',
  // Those that are no plugins, it leaves out by itself.
  includePlugins: [...dependencies('package.json'), ...dependencies('phone/package.json')],
  ...(platform === 'android' && {
    android: { allowMixedContent: unencrypted(serverSet) },
    server: { cleartext: unencrypted(serverSet) },
  }),
  plugins: {
    // The package would bring back an old count, or that of a former user.
    Badge: { persist: false },
    // The page takes it away. On Android that fails now and then, so it goes by itself, too. Fading out ends the app on
    // some phones with Android 12 and 13, if its user leaves it while it starts.
    SplashScreen: { launchShowDuration: 10_000, launchFadeOutDuration: 0 },
    // The app is light in a phone's dark mode, too.
    StatusBar: { style: 'LIGHT' },
    SystemBars: { style: 'LIGHT' },
    // Its package would otherwise log all that it does.
    JPush: { appKey: process.env['JPUSH_APP_KEY'] ?? '', debugMode: false },
    // On Android its package looks for WeChat as soon as it knows the id: the page tells it, after the consent.
    CapacitorWechat: platform === 'ios' ? weChat : {},
    // Screen content that has not started by then gives way to the one before.
    LiveUpdate: { readyTimeout: 10_000, autoBlockRolledBackBundles: true, autoDeleteBundles: true },
  },
});

/** Permissions that the packages of the push service and of the ERP's window bring for features that this app has not. */
const UNUSED = [
  'ACCESS_COARSE_LOCATION',
  'ACCESS_FINE_LOCATION',
  'ACCESS_BACKGROUND_LOCATION',
  'READ_PHONE_STATE',
  'GET_TASKS',
  'RECORD_AUDIO',
  'MODIFY_AUDIO_SETTINGS',
];

/** @param {string} name */
const permission = (name, more = '') =>
  `<uses-permission android:name="android.permission.${name}" ${more}/>`;

/** Of `trapeze`, by platform. @param {string} serverSet */
export const changes = (serverSet) => ({
  android: {
    manifest: [
      {
        target: 'manifest',
        attrs: { 'xmlns:tools': 'http://schemas.android.com/tools' },
      },
      { target: 'manifest/application', attrs: { 'android:name': '.PhoneApplication' } },
      // The app hands its own upgrades to the installer.
      { target: 'manifest', inject: permission('REQUEST_INSTALL_PACKAGES') },
      // Up to Android 12, the plugins for files ask the user for them.
      { target: 'manifest', inject: permission('READ_EXTERNAL_STORAGE') },
      { target: 'manifest', inject: permission('WRITE_EXTERNAL_STORAGE') },
      ...UNUSED.map((name) => ({
        target: 'manifest',
        inject: permission(name, 'tools:node="remove"'),
      })),
      // The packages look for WeChat, and for the home screen, which shows the icon's count.
      {
        target: 'manifest',
        inject: `<queries><package android:name="com.tencent.mm"/><intent>
          <action android:name="android.intent.action.MAIN"/>
          <category android:name="android.intent.category.HOME"/></intent></queries>`,
      },
      {
        target: 'manifest/application',
        inject: `<activity android:name=".wxapi.WXEntryActivity" android:exported="true"
          android:launchMode="singleTask" android:theme="@android:style/Theme.Translucent.NoTitleBar"/>`,
      },
      {
        target: 'manifest/application',
        inject:
          '<receiver android:name="com.capacitor.jpush.PushMessageReceiver" tools:node="remove"/>',
      },
      {
        target: 'manifest/application',
        inject: `<receiver android:name=".PushReceiver" android:exported="false"><intent-filter>
          <action android:name="cn.jpush.android.intent.RECEIVER_MESSAGE"/>
          <category android:name="${identifiers.android}"/></intent-filter></receiver>`,
      },
    ],
  },
  ios: {
    version,
    buildNumber: nativeInterface,
    buildSettings: {
      IPHONEOS_DEPLOYMENT_TARGET: '15.4',
      // WeChat's library adds methods to other classes, which the linker would leave out.
      OTHER_LDFLAGS: '$(inherited) -ObjC',
    },
    plist: [
      {
        entries: [
          {
            // The system's own texts, such as those of the camera.
            CFBundleDevelopmentRegion: 'zh_CN',
            UIUserInterfaceStyle: 'Light',
            NSAppTransportSecurity: { NSAllowsArbitraryLoads: unencrypted(serverSet) },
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
});
