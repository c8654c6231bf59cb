import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/** Whose ticket it is: the member's comes first, then the guests', who have no names. */
@Pipe({ name: 'ticketHeaderText', pure: false })
export class TicketHeaderTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(index: number, fullName: string): string {
    return index === 0 ? fullName : `${this.translateService.instant('guest')} ${index}`;
  }
}
