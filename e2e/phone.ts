import type { Page } from '@playwright/test';
import { existsSync, globSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { CHECKED_PROJECTS, makeCheckedProjects } from '../tools/native/projects.ts';
import { test as base, expect } from './app.ts';

const ADDRESS = 'http://localhost';
const WEB_BUILD = 'www';
const PLUGIN_LIST = join(CHECKED_PROJECTS, 'android/app/src/main/assets/capacitor.plugins.json');
const BRIDGE = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js';

interface Call {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: Record<string, unknown>;
}
type Answer = object | Error | ((options: Record<string, unknown>) => object);

/** What each plugin offers, as its Android code declares it. */
function readPlugins() {
  const list = JSON.parse(readFileSync(PLUGIN_LIST, 'utf8')) as { pkg: string; classpath: string }[];
  return list.map(({ pkg, classpath }) => {
    const name = classpath.split('.').at(-1)!;
    const [file] = globSync(`node_modules/${pkg}/android/src/main/**/${name}.{java,kt}`);
    const code = readFileSync(file, 'utf8');
    const declared = code.matchAll(/@PluginMethod(?:\((.*)\))?(?:\s+@.*)*\s+(?:\w+ )*(?:void|fun) (\w+)/g);
    const own = [...declared].map(([, type, method]) => [method, type?.includes('CALLBACK') ? 'callback' : 'promise']);
    const inherited = ['checkPermissions', 'requestPermissions', 'removeAllListeners'].map((method) => [method, 'promise']);
    const methods = Object.entries(Object.fromEntries([...inherited, ...own])).map(([method, rtype]) => ({
      name: method,
      rtype,
    }));
    return {
      name: /@CapacitorPlugin\([^)]*?name = "(\w+)"/.exec(code)?.[1] ?? name,
      methods: [{ name: 'addListener' }, { name: 'removeListener' }, ...methods],
    };
  });
}

/** An Android phone: the app runs on Capacitor's own bridge, and the test answers for the native side. */
export class Phone {
  /** Each call of the app, such as "StatusBar.setStyle", with its options. */
  readonly calls: { name: string; options: Record<string, unknown> }[] = [];

  /** By the name of the call. What has none is answered with an empty record. */
  readonly answers: Record<string, Answer> = {
    'BiometricAuthNative.checkBiometry': { isAvailable: false, biometryType: 0, biometryTypes: [] },
    'Device.getId': { identifier: 'phone-1' },
    'Device.getInfo': { model: 'Test phone', osVersion: '15' },
    'Filesystem.requestPermissions': { publicStorage: 'granted' },
    'Filesystem.stat': new Error('There is no such file.'),
    'Filesystem.writeFile': ({ path }) => ({ uri: `file:///documents/${path}` }),
    'LocalNotifications.checkPermissions': { display: 'granted' },
    'LocalNotifications.requestPermissions': { display: 'granted' },
    'Network.getStatus': { connected: true },
    'Preferences.get': { value: null },
    'PushNotifications.checkPermissions': { receive: 'granted' },
    'PushNotifications.requestPermissions': { receive: 'granted' },
    'ScreenBrightness.getBrightness': { brightness: -1 },
    'SecureStorage.internalGetItem': ({ prefixedKey }) => ({ data: this.secrets.get(String(prefixedKey)) ?? null }),
    'SecureStorage.internalGetPrefixedKeys': () => ({ keys: [...this.secrets.keys()] }),
    'SecureStorage.internalRemoveItem': ({ prefixedKey }) => ({ success: this.secrets.delete(String(prefixedKey)) }),
    'SecureStorage.internalSetItem': ({ prefixedKey, data }) => {
      this.secrets.set(String(prefixedKey), String(data));
      return {};
    },
  };

  private readonly secrets = new Map<string, string>();
  private listeners: Call[] = [];
  private readonly page: Page;

  constructor(page: Page) {
    this.page = page;
  }

  async receive(call: Call): Promise<void> {
    const { pluginId, methodName, options } = call;
    if (methodName === 'addListener') {
      this.listeners.push(call);
      return;
    }
    if (methodName === 'removeAllListeners') this.listeners = this.listeners.filter((call) => call.pluginId !== pluginId);
    const name = `${pluginId}.${methodName}`;
    this.calls.push({ name, options });
    const answer = this.answers[name] ?? {};
    if (answer instanceof Error) await this.send({ ...call, success: false, error: { message: answer.message } });
    else await this.send({ ...call, success: true, data: typeof answer === 'function' ? answer(options) : answer });
  }

  /** Tells the app of an event of a plugin, once it listens. */
  async tell(pluginId: string, eventName: string, data: object = {}): Promise<void> {
    const find = () => this.listeners.filter((call) => call.pluginId === pluginId && call.options['eventName'] === eventName);
    await expect.poll(find, `listeners to ${pluginId}.${eventName}`).not.toEqual([]);
    for (const listener of find()) await this.send({ ...listener, success: true, save: true, data });
  }

  async pressBack(): Promise<void> {
    await this.tell('App', 'backButton', { canGoBack: true });
    await this.page.evaluate(() => {
      const { Capacitor } = window as unknown as { Capacitor: { triggerEvent(name: string, target: string): void } };
      Capacitor.triggerEvent('backbutton', 'document');
    });
  }

  /** The options of all calls of this name. */
  optionsOf(name: string): Record<string, unknown>[] {
    return this.calls.filter((call) => call.name === name).map(({ options }) => options);
  }

  /** Those of the page before don't answer any more. */
  forgetListeners(): void {
    this.listeners.length = 0;
  }

  private async send(message: object): Promise<void> {
    await this.page.evaluate((data) => {
      const { androidBridge } = window as unknown as { androidBridge: { onmessage(event: { data: string }): void } };
      androidBridge.onmessage({ data });
    }, JSON.stringify(message));
  }
}

/** What the native shell runs before the page's own scripts. */
function buildBridge(): string {
  return `if (location.origin === '${ADDRESS}') {
    window.androidBridge = { postMessage: (message) => window.callPhone(message) };
    window.Capacitor = { DEBUG: false, isLoggingEnabled: false, Plugins: {} };
    window.WEBVIEW_SERVER_URL = '${ADDRESS}';
    ${readFileSync(BRIDGE, 'utf8')}
    Capacitor.PluginHeaders = ${JSON.stringify(readPlugins())};
    for (const { name } of Capacitor.PluginHeaders) {
      Capacitor.Plugins[name] = { addListener: (event, callback) => Capacitor.addListener(name, event, callback) };
    }
  }`;
}

/** The page is the app on an Android phone. */
export const test = base.extend<{ phone: Phone }>({
  baseURL: ADDRESS,
  // The browser doesn't know that the pages, which the test answers for, come from the same machine as the back office.
  permissions: ['local-network-access'],
  phone: [
    async ({ page }, use) => {
      if (!existsSync(PLUGIN_LIST)) await makeCheckedProjects();
      const phone = new Phone(page);
      // An answer may come when the page has gone.
      await page.exposeFunction('callPhone', (message: string) => phone.receive(JSON.parse(message)).catch(() => undefined));
      await page.addInitScript(buildBridge());
      await page.route(`${ADDRESS}/**`, (route) => {
        if (route.request().isNavigationRequest()) phone.forgetListeners();
        const file = join(WEB_BUILD, new URL(route.request().url()).pathname);
        return route.fulfill({ path: existsSync(file) && statSync(file).isFile() ? file : join(WEB_BUILD, 'index.html') });
      });
      await use(phone);
    },
    { auto: true },
  ],
});

export { expect };
