import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Settings } from '../settings.ts';

type Servers = Pick<Settings, 'apiUrl' | 'baseUrl' | 'tesklinkUrl'>;

const THIS_DEVICE = /^(localhost|.+\.localhost|127\..+|\[::1\]|0\.0\.0\.0)$/;

/** Throws for a server that a phone can't reach: both systems block addresses without https, and localhost is the phone itself. */
export function checkServers({ apiUrl, baseUrl, tesklinkUrl }: Servers): void {
  for (const address of [apiUrl, baseUrl, tesklinkUrl].filter(Boolean)) {
    const { protocol, hostname } = new URL(address);
    if (protocol !== 'https:' || THIS_DEVICE.test(hostname)) {
      throw new Error(`A phone can't use ${address}: its servers need https and an address other than localhost.`);
    }
  }
}

/** Google's settings of the push messages on Android, which know only the apps that they name. */
export function findPushFile(folder: string, appId: string): string {
  const file = join(folder, 'google-services.json');
  if (!existsSync(file) || !namesApp(file, appId)) {
    throw new Error(
      `${file} with the settings of ${appId} is missing. Without it the Android app ends as soon as a member signs in. ` +
        'Download it from the Firebase project of the edition, and name its folder with --push DIR.',
    );
  }
  return file;
}

function namesApp(file: string, appId: string): boolean {
  interface Services {
    client?: { client_info?: { android_client_info?: { package_name?: string } } }[];
  }
  try {
    const { client } = JSON.parse(readFileSync(file, 'utf8')) as Services;
    return Boolean(client?.some(({ client_info }) => client_info?.android_client_info?.package_name === appId));
  } catch (failure) {
    throw new Error(`${file} is broken, download it again: ${(failure as Error).message}`);
  }
}
