import { Component, inject } from '@angular/core';
import { MatDialog, MatDialogTitle } from '@angular/material/dialog';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { SocialCenterAccounts } from '@app/models/accounts/login-account';
import { ChangeCenterCase } from '@app/use-cases/centers/change-center.case';
import { TranslatePipe } from '@ngx-translate/core';

/** The centres of a cross-centre member, to go on at one of them or to add another. */
@Component({
  selector: 'tesklink-accounts-dialog',
  imports: [MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'your_centers' | translate }}</h2>
    <ul>
      @for (center of accounts; track center.idCenter) {
        <li>
          <button type="button" (click)="changeAccount(center)">
            <span>{{ center.centerName }}</span>
            <i class="fal fa-chevron-right" aria-hidden="true"></i>
          </button>
        </li>
      }
    </ul>
    <button type="button" class="add" (click)="addAccount()">
      <i class="fal fa-plus" aria-hidden="true"></i>
      <span>{{ 'add_new_center' | translate }}</span>
    </button>
  `,
  styleUrl: './accounts.dialog.css',
})
export class TesklinkAccountsDialog {
  private readonly changeCenterCase = inject(ChangeCenterCase);
  private readonly dialog = inject(MatDialog);
  private readonly routingService = inject(RoutingService);

  protected readonly accounts = inject(TesklinkService).getMyCurrentAssociatedCenterOptions();

  protected changeAccount(center: SocialCenterAccounts): void {
    this.dialog.closeAll();
    void this.changeCenterCase.execute(center);
  }

  protected addAccount(): void {
    this.dialog.closeAll();
    this.routingService.goToSelectSocialCenter();
  }
}
