import { Platforms } from '@app/models/common/enumerations';

interface NativeBridge {
  getPlatform?(): Platforms;
  isPluginAvailable?(name: string): boolean;
}

/** Capacitor defines this global before the app's scripts run. It is missing in a browser. */
function nativeBridge(): NativeBridge | undefined {
  return (globalThis as { Capacitor?: NativeBridge }).Capacitor;
}

/** The platform that the app runs on. */
export const DevicePlatform = {
  get name(): Platforms {
    return nativeBridge()?.getPlatform?.() ?? Platforms.WEB;
  },

  hasPlugin(name: string): boolean {
    return nativeBridge()?.isPluginAvailable?.(name) ?? false;
  },
};
