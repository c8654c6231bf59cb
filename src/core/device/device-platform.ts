import { Platforms } from '@app/models/common/enumerations';

interface NativeBridge {
  getPlatform?(): Platforms;
  isPluginAvailable?(name: string): boolean;
}

/** The native shell puts its bridge into the window before the app's first script runs; a browser has none. */
function nativeBridge(): NativeBridge | undefined {
  return (globalThis as { Capacitor?: NativeBridge }).Capacitor;
}

/** Where the app runs, readable anywhere and at once. */
export const DevicePlatform = {
  get name(): Platforms {
    return nativeBridge()?.getPlatform?.() ?? Platforms.WEB;
  },

  hasPlugin(name: string): boolean {
    return nativeBridge()?.isPluginAvailable?.(name) ?? false;
  },
};
