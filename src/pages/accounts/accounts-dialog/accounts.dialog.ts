import { Component, inject } from '@angular/core';
import { MatDialog, MatDialogTitle } from '@angular/material/dialog';
import { AccountsService } from '@app/core/session/accounts.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { StoredAccount } from '@app/models/accounts/stored-account';
import { ConcatTextPipe } from '@app/shared/pipes/texts/concat-text.pipe';
import { ChangeAccountCase } from '@app/use-cases/accounts/change-account.case';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountModalsService } from '../modals/account-modals.service';

/** The accounts that this device remembers, to change to one of them or to add another. */
@Component({
  selector: 'accounts-dialog',
  imports: [ConcatTextPipe, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'your_accounts' | translate: { app_name: editionName } }}</h2>
    <ul>
      @for (account of accounts; track account.username) {
        <li>
          <button type="button" (click)="changeAccount(account)">
            <span>{{ [account.fullName, account.username] | concatText: 'hyphens' }}</span>
            <i class="fal fa-chevron-right" aria-hidden="true"></i>
          </button>
        </li>
      }
    </ul>
    <button type="button" class="add" (click)="addAccount()">
      <i class="fal fa-plus" aria-hidden="true"></i>
      <span>{{ 'add_new_account' | translate: { app_name: editionName } }}</span>
    </button>
  `,
  styleUrl: './accounts.dialog.css',
})
export class AccountsDialog {
  private readonly accountModalsService = inject(AccountModalsService);
  private readonly changeAccountCase = inject(ChangeAccountCase);
  private readonly dialog = inject(MatDialog);
  private readonly utilitiesService = inject(UtilitiesService);
  protected readonly accounts = this.utilitiesService.sortArrayItemsByProperty(
    inject(AccountsService).getStoredAccounts(),
    'fullName',
  );
  protected readonly editionName = this.utilitiesService.getGenericApplicationName();

  protected changeAccount(account: StoredAccount): void {
    this.dialog.closeAll();
    void this.changeAccountCase.execute(account);
  }

  protected addAccount(): void {
    this.dialog.closeAll();
    void this.accountModalsService.openAddAccountModal();
  }
}
