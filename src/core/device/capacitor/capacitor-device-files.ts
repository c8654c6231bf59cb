import type { Directory } from '@capacitor/filesystem';
import { DeviceFiles } from '../device-files';

const DOCUMENTS = 'DOCUMENTS' as Directory;
const CACHE = 'CACHE' as Directory;

export class CapacitorDeviceFiles extends DeviceFiles {
  async requestPermission(): Promise<boolean> {
    const { Filesystem } = await import('@capacitor/filesystem');
    return (await Filesystem.requestPermissions()).publicStorage === 'granted';
  }

  async exists(name: string): Promise<boolean> {
    const { Filesystem } = await import('@capacitor/filesystem');
    return Filesystem.stat({ path: name, directory: DOCUMENTS }).then(
      () => true,
      () => false,
    );
  }

  async save(name: string, base64: string): Promise<string> {
    const { Filesystem } = await import('@capacitor/filesystem');
    // A new phone may have no Documents directory yet.
    return (await Filesystem.writeFile({ path: name, data: base64, directory: DOCUMENTS, recursive: true })).uri;
  }

  async saveInCache(name: string, base64: string): Promise<string> {
    const { Filesystem } = await import('@capacitor/filesystem');
    return (await Filesystem.writeFile({ path: name, data: base64, directory: CACHE })).uri;
  }

  async open(address: string, contentType: string | null): Promise<void> {
    const { FileOpener } = await import('@capacitor-community/file-opener');
    await FileOpener.open({ filePath: address, contentType: contentType ?? undefined });
  }
}
