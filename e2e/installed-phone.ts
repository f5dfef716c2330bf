import { readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import type { Page } from '@playwright/test';

export type Platform = 'android' | 'ios';

interface PluginCall {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: Record<string, string>;
}

/** Where a phone's half of Capacitor has its bridge and its own plugins. */
const CAPACITOR = {
  android: {
    bridge: 'capacitor/src/main/assets/native-bridge.js',
    plugins: 'capacitor/src/main/java/com/getcapacitor/plugin',
  },
  ios: {
    bridge: 'Capacitor/Capacitor/assets/native-bridge.js',
    plugins: 'Capacitor/Capacitor/Plugins',
  },
};

/** How the code that a plugin brings for a phone names itself and its methods. */
const NAMES = {
  android: {
    plugin: /^@CapacitorPlugin(?:\(\s*name = "(\w+)")?/m,
    method: /@PluginMethod[^{]+? (?:void|fun) (\w+)/g,
  },
  ios: {
    plugin: /(?:jsName = |CAP_PLUGIN\(\w+, )"(\w+)"/,
    method:
      /(?:(?:CAPPluginMethod|\.init)\((?:\s*name: "|.*#selector\()|CAP_PLUGIN_METHOD\()(\w+)/g,
  },
};

/** All plugins of the installed app, each with the methods that it has on such a phone. */
function pluginsOn(platform: Platform) {
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8'));
  const folders = Object.keys(dependencies).map((name) => join(name, platform));
  folders.push(join('@capacitor', platform, CAPACITOR[platform].plugins), '../phone/native');
  return folders.flatMap(nativeCode).flatMap((file) => {
    const code = readFileSync(file, 'utf8');
    const plugin = NAMES[platform].plugin.exec(code);
    if (!plugin) return [];
    const own = [...code.matchAll(NAMES[platform].method)].map((method) => method[1]);
    const methods = ['removeAllListeners', 'checkPermissions', 'requestPermissions', ...own];
    return { name: plugin[1] ?? basename(file, '.java'), methods };
  });
}

/** Nothing of a package that is no plugin. */
function nativeCode(folder: string) {
  try {
    return readdirSync(join('node_modules', folder), { recursive: true })
      .map((file) => join('node_modules', folder, String(file)))
      .filter((file) => /\.(java|kt|swift|m)$/.test(file));
  } catch {
    return [];
  }
}

/** What a phone puts into the page before Capacitor's bridge: its plugins' names, and the way to them. */
function connect(platform: Platform, plugins: ReturnType<typeof pluginsOn>) {
  const page = window as unknown as {
    Capacitor: { fromNative(result: object): void };
    askPhone(call: PluginCall): Promise<object | undefined>;
  };
  const ask = async (call: PluginCall) => {
    const result = await page.askPhone(call);
    if (result) page.Capacitor.fromNative(result);
  };
  const android = { postMessage: (call: string) => ask(JSON.parse(call)) };
  const ios = { postMessage: (call: PluginCall) => ask(structuredClone(call)) };
  const PluginHeaders = plugins.map(({ name, methods }) => ({
    name,
    methods: [
      { name: 'addListener' },
      { name: 'removeListener' },
      ...methods.map((method) => ({ name: method, rtype: 'promise' })),
    ],
  }));
  Object.assign(window, {
    ...(platform === 'android'
      ? { androidBridge: android }
      : { webkit: { messageHandlers: { bridge: ios } } }),
    WEBVIEW_SERVER_URL: location.origin,
    Capacitor: { Plugins: {}, PluginHeaders },
  });

  const load = window.fetch;
  window.fetch = async (...request) => {
    const file = await load(...request);
    // An iPhone gives the app's videos and sounds without a status.
    const bare = platform === 'ios' && file.url.endsWith('.mp4');
    return bare
      ? Object.defineProperties(file, { ok: { value: false }, status: { value: 0 } })
      : file;
  };
}

/**
 * Makes the browser pass for the installed app, on Capacitor's own bridge with a made-up phone behind it; to be called
 * before the app is opened. The answers go by "Plugin.method": what is missing answers with nothing.
 */
export async function installOn(
  page: Page,
  platform: Platform,
  answers: Record<string, (options: PluginCall['options']) => unknown>,
) {
  const stored = new Map<string, string>();
  const storage: typeof answers = {
    'Preferences.get': ({ key }) => ({ value: stored.get(key) ?? null }),
    'Preferences.set': ({ key, value }) => void stored.set(key, value),
    'Preferences.remove': ({ key }) => void stored.delete(key),
    'SecureStorage.internalGetItem': ({ prefixedKey: key }) => ({ data: stored.get(key) ?? null }),
    'SecureStorage.internalSetItem': ({ prefixedKey: key, data }) => void stored.set(key, data),
    'SecureStorage.internalRemoveItem': ({ prefixedKey: key }) => ({ success: stored.delete(key) }),
  };
  const calls: PluginCall[] = [];
  await page.exposeFunction('askPhone', async (call: PluginCall) => {
    calls.push(call);
    const { callbackId, pluginId, methodName, options } = call;
    // Listeners hear of events, not that they listen.
    if (methodName === 'addListener') return undefined;
    const answer = { ...storage, ...answers }[`${pluginId}.${methodName}`];
    return { callbackId, success: true, data: await answer?.(options) };
  });
  const plugins = pluginsOn(platform);
  const { bridge } = CAPACITOR[platform];
  const code = readFileSync(join('node_modules/@capacitor', platform, bridge), 'utf8');
  const given = [platform, plugins].map((value) => JSON.stringify(value));
  await page.addInitScript({ content: `(${connect})(${given});\n${code}` });
  // Whatever lies on the phone is this picture.
  await page.route('**/_capacitor_file_/**', (route) =>
    route.fulfill({ path: 'src/assets/system-icon/mzone.png' }),
  );

  return {
    /** What the phone keeps for the app. */
    stored,
    /** What the app has asked of a plugin, the latest last. */
    asked: (name: string) =>
      calls
        .filter(({ pluginId, methodName }) => `${pluginId}.${methodName}` === name)
        .map(({ options }) => options),
    unused: () =>
      plugins
        .map(({ name }) => name)
        .filter((name) => !calls.some(({ pluginId }) => pluginId === name)),
    /** Has a plugin tell the app of an event. */
    async tell(plugin: string, event: string, data = {}) {
      const told = calls.filter(
        ({ pluginId, methodName, options }) =>
          pluginId === plugin && methodName === 'addListener' && options['eventName'] === event,
      );
      const results = told.map(({ callbackId }) => ({ callbackId, success: true, data }));
      await page.evaluate((events) => {
        const { Capacitor } = window as unknown as {
          Capacitor: { fromNative(event: object): void };
        };
        for (const each of events) Capacitor.fromNative(each);
      }, results);
    },
  };
}
