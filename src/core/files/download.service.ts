import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, firstValueFrom, of } from 'rxjs';
import { DeviceFiles } from '../device/device-files';
import { LocalNotifications } from '../device/local-notifications';
import { dialogMessage } from '../feedback/dialog-message';
import { DialogService } from '../feedback/dialog.service';
import { ToasterService } from '../feedback/toaster.service';
import { UtilitiesService } from '../utilities/utilities.service';

const CONTENT_TYPES: Readonly<Record<string, string>> = { pdf: 'application/pdf', png: 'image/png', mp4: 'video/mp4' };
const SIZE_UNITS = ['Bytes', 'kB', 'MB', 'GB'];

const READING_TIME = 60_000;

/** Characters that are not allowed in file names. */
const FORBIDDEN_IN_NAMES = /[\\/:*?"<>|]/g;
const LINE_BREAKS = /\p{Cc}+/gu;
/** File systems allow 255 bytes; the rest is for the extension and the number of a copy. */
const MAX_NAME_BYTES = 240;

/**
 * Saves files into the device's Documents directory and shows a notification that opens them. In a browser it uses the
 * browser's download.
 */
@Service()
export class DownloadService {
  private readonly deviceFiles = inject(DeviceFiles);
  private readonly dialogService = inject(DialogService);
  private readonly http = inject(HttpClient);
  private readonly localNotifications = inject(LocalNotifications);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /** Names of the files that are being saved. */
  private readonly reservedNames = new Set<string>();

  private nextNoticeId = 0;

  constructor() {
    void this.localNotifications.onTapped(({ title, uri }) => void this.openFile(uri, title));
  }

  /** Returns the whole data URL, including the content type. */
  static blobToBase64(blob: Blob): Promise<string> {
    return new Promise((resolve, reject) => {
      const reader = new FileReader();
      reader.onload = () => resolve(String(reader.result));
      reader.onerror = () => reject(reader.error);
      reader.readAsDataURL(blob);
    });
  }

  static getMimetype(name: string): string | null {
    return Object.entries(CONTENT_TYPES).find(([text]) => name.includes(text))?.[1] ?? null;
  }

  async downloadFileByUrl(address: string, name: string, extension: string): Promise<void> {
    if (UtilitiesService.isWebPlatform()) {
      const blob = await this.fetchFile(address);
      if (blob) handToBrowser(blob, name + extension);
    } else {
      await this.saveOnDevice(() => this.fetchFile(address), name, extension);
    }
  }

  downloadFileByBlob(blob: Blob, name: string, extension: string): void {
    if (UtilitiesService.isWebPlatform()) handToBrowser(blob, name + extension);
    else void this.saveOnDevice(() => Promise.resolve(blob), name, extension);
  }

  private async fetchFile(address: string): Promise<Blob | null> {
    const blob = await firstValueFrom(this.http.get(address, { responseType: 'blob' }).pipe(catchError(() => of(null))));
    if (!blob) this.toasterService.showErrorMessage();
    return blob;
  }

  private async saveOnDevice(getBlob: () => Promise<Blob | null>, name: string, extension: string): Promise<void> {
    if (!(await this.deviceFiles.requestPermission().catch(() => false))) {
      this.toasterService.showErrorMessage('download_no_permissions');
      return;
    }
    const fileName = await this.chooseFileName(toFileName(name), extension);
    if (!fileName) return;
    try {
      const blob = await getBlob();
      if (blob) await this.save(blob, fileName);
    } catch {
      this.toasterService.showErrorMessage('save_file_error');
    } finally {
      this.reservedNames.delete(fileName);
    }
  }

  private async save(blob: Blob, fileName: string): Promise<void> {
    const [, base64] = (await DownloadService.blobToBase64(blob)).split(',');
    const uri = await this.deviceFiles.save(fileName, base64);
    const body = `${this.translateService.instant('download_completed')} • ${describeSize(blob.size)}`;
    // A failed notification does not matter: the file is saved.
    void this.localNotifications.show({ id: this.nextNoticeId++, title: fileName, body, uri }).catch(() => undefined);
    this.toasterService.showSuccessMessage('file_downloaded');
  }

  /** Returns null when the file exists and the member does not want to download it again. */
  private async chooseFileName(name: string, extension: string): Promise<string | null> {
    const fileName = name + extension;
    if (await this.deviceFiles.exists(fileName)) {
      const question = dialogMessage(this.translateService, 'download_again', { filename: fileName });
      if (!(await this.dialogService.showConfirmationMessage(question, '', 'download'))) return null;
    }
    let chosen = fileName;
    for (let copy = 1; !(await this.reserve(chosen)); copy++) chosen = `${name}(${copy})${extension}`;
    return chosen;
  }

  private async reserve(fileName: string): Promise<boolean> {
    if ((await this.deviceFiles.exists(fileName)) || this.reservedNames.has(fileName)) return false;
    this.reservedNames.add(fileName);
    return true;
  }

  private async openFile(uri: string, name: string): Promise<void> {
    try {
      await this.deviceFiles.open(uri, DownloadService.getMimetype(name));
    } catch {
      this.toasterService.showErrorMessage();
    }
  }
}

function handToBrowser(blob: Blob, fileName: string): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(blob);
  link.download = fileName;
  link.click();
  // Some browsers read the file after this function has returned.
  setTimeout(() => URL.revokeObjectURL(link.href), READING_TIME);
}

function toFileName(text: string): string {
  const name = text.replace(LINE_BREAKS, ' ').replace(FORBIDDEN_IN_NAMES, '-');
  return name.slice(0, new TextEncoder().encodeInto(name, new Uint8Array(MAX_NAME_BYTES)).read);
}

function describeSize(bytes: number): string {
  const power = bytes ? Math.min(Math.floor(Math.log2(bytes) / 10), SIZE_UNITS.length - 1) : 0;
  return `${Number((bytes / 1024 ** power).toFixed(2))} ${SIZE_UNITS[power]}`;
}
