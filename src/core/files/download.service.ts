import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { catchError, firstValueFrom, of } from 'rxjs';
import { DeviceFiles } from '../device/device-files';
import { LocalNotifications } from '../device/local-notifications';
import { DialogService } from '../feedback/dialog.service';
import { ToasterService } from '../feedback/toaster.service';
import { UtilitiesService } from '../utilities/utilities.service';

const CONTENT_TYPES: Readonly<Record<string, string>> = { pdf: 'application/pdf', png: 'image/png', mp4: 'video/mp4' };
const SIZE_UNITS = ['Bytes', 'kB', 'MB', 'GB'];

const READING_TIME = 60_000;

/** What a file system reads as part of a path, or refuses. */
const FORBIDDEN_IN_NAMES = /[\\/:*?"<>|]/g;

/** Saves files where the member can find them. On a device a notice tells of each, and a tap on it opens the file. */
@Service()
export class DownloadService {
  private readonly deviceFiles = inject(DeviceFiles);
  private readonly dialogService = inject(DialogService);
  private readonly http = inject(HttpClient);
  private readonly localNotifications = inject(LocalNotifications);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  private nextNoticeId = 0;

  constructor() {
    void this.localNotifications.onTapped(({ title, uri }) => void this.openFile(uri, title));
  }

  /** The whole data address, with its type. */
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
    if (!(await this.deviceFiles.requestPermission())) {
      this.toasterService.showErrorMessage('download_no_permissions');
      return;
    }
    const fileName = await this.chooseFileName(name.replace(FORBIDDEN_IN_NAMES, '-'), extension);
    const blob = fileName && (await getBlob());
    if (!blob) return;
    try {
      const [, base64] = (await DownloadService.blobToBase64(blob)).split(',');
      const uri = await this.deviceFiles.save(fileName, base64);
      const body = `${this.translateService.instant('download_completed')} • ${describeSize(blob.size)}`;
      // Without the notice the file is there all the same.
      void this.localNotifications.show({ id: this.nextNoticeId++, title: fileName, body, uri }).catch(() => undefined);
      this.toasterService.showSuccessMessage('file_downloaded');
    } catch {
      this.toasterService.showErrorMessage('save_file_error');
    }
  }

  /** Null when the file was saved before and the member does not want it again. */
  private async chooseFileName(name: string, extension: string): Promise<string | null> {
    const fileName = name + extension;
    if (!(await this.deviceFiles.exists(fileName))) return fileName;
    const question = this.translateService.instant('download_again').replace('%filename%', () => fileName);
    if (!(await this.dialogService.showConfirmationMessage(question, '', 'download'))) return null;
    let copy = 1;
    while (await this.deviceFiles.exists(`${name}(${copy})${extension}`)) copy++;
    return `${name}(${copy})${extension}`;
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
  // Some browsers read the file only after this has returned.
  setTimeout(() => URL.revokeObjectURL(link.href), READING_TIME);
}

function describeSize(bytes: number): string {
  const power = bytes ? Math.min(Math.floor(Math.log2(bytes) / 10), SIZE_UNITS.length - 1) : 0;
  return `${Number((bytes / 1024 ** power).toFixed(2))} ${SIZE_UNITS[power]}`;
}
