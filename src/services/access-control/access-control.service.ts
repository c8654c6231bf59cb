import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { dialogMessage } from '@app/core/feedback/dialog-message';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { DatesService } from '@app/core/time/dates.service';
import { readNumber, readRecord } from '@app/models/common/read';
import { replyError } from '@app/models/common/reply-error';
import type { DoorReader } from '@app/models/sessions/door-reader';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, map, type Observable } from 'rxjs';
import { BottomSheetService } from '../shop/bottom-sheet.service';

/** Opens the centre's doors for who has a booking. */
@Service()
export class AccessControlService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly bottomSheetService = inject(BottomSheetService);
  private readonly datesService = inject(DatesService);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /** Whether one of a booking's doors can still be opened, now or later. */
  async canIUseReaders(readers: readonly DoorReader[]): Promise<boolean> {
    const now = await this.datesService.getCenterCurrentDateTime();
    return readers.some(({ allowedUntil }) => now < allowedUntil);
  }

  /** The id of the chosen door, 0 without one. */
  async openReadersSheet(readers: readonly DoorReader[]): Promise<number> {
    const items = readers.map(({ id, name }) => ({ id, text: name }));
    return (await this.bottomSheetService.openList('openDoor', items)) ?? 0;
  }

  /** Asks which door, and opens it. Their hours are read after that: a change of the device's clock loads them again below the sheet. */
  async openOneOf(readers: () => readonly DoorReader[]): Promise<void> {
    await this.openDoor(await this.openReadersSheet(readers()), readers());
  }

  async canOpenDoor({ allowedFrom, allowedUntil }: DoorReader): Promise<boolean> {
    const now = await this.datesService.getCenterCurrentDateTime();
    return allowedFrom < now && now < allowedUntil;
  }

  /** Opens the door, or tells when it can be opened. */
  async openDoor(idReader: number, readers: readonly DoorReader[]): Promise<void> {
    const reader = readers.find(({ id }) => id === idReader);
    if (!reader) return;
    if (await this.canOpenDoor(reader)) await firstValueFrom(this.openDoorFromApi(idReader));
    else void this.dialogService.showMessage(await this.describeHours(reader), 'information');
  }

  /** True only when the door is open. */
  openDoorFromApi(idReader: number): Observable<boolean> {
    const request = this.authService.callAsMember(this.apiRoutes.openDoorByUserUrl(), { id_reader: idReader });
    return withLoader(this.loaderService, request).pipe(
      map((reply) => {
        if (!reply) return false;
        const data = readRecord(reply['data'] ?? null);
        const code = readNumber(data?.['accessGrantedCode']);
        const isOpen = data !== null && !replyError(reply) && code >= 0;
        if (isOpen) this.toasterService.showSuccessMessage('doorOpened');
        else this.toasterService.showErrorMessage(code < 0 ? `maccess.access_granted_codes.${code}` : '');
        return isOpen;
      }),
    );
  }

  private async describeHours({ allowedFrom, allowedUntil }: DoorReader): Promise<string> {
    const isToday = this.datesService.isSameDay(allowedFrom, await this.datesService.getCenterCurrentDateTime());
    const key = isToday ? 'youWillBeAbleToUseThisDoor' : 'youWillBeAbleToUseThisDoorOnDay';
    return dialogMessage(this.translateService, key, {
      day: this.datesService.getShortDateWithWeekday(allowedFrom),
      allowed_from: this.datesService.getTimeInHoursMinutes(allowedFrom),
      allowed_until: this.datesService.getTimeInHoursMinutes(allowedUntil),
    });
  }
}
