/*
 * Offers the deletion of one account or several and leaves the work to a use case. The page holds
 * a copy of the member's centres and derives from it the linked accounts and whether there is
 * anything to choose. After a deletion the copy is read again, provided that the session is still
 * the same.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { SocialLinkedAccountsListComponent } from '@app/pages/accounts/select-center/social-linked-accounts-list.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { type DeleteAccountMode, RemoveAccountCase } from '@app/use-cases/accounts/remove-account.case';

/** The member deletes the account at this centre; a cross-centre member one of their accounts, or all. */
@Component({
  selector: 'app-delete-account',
  imports: [SharedComponentsModule, SocialLinkedAccountsListComponent],
  templateUrl: './delete-account.page.html',
  styleUrl: './delete-account.page.css',
})
export class DeleteAccountPage {
  private readonly removeAccountCase = inject(RemoveAccountCase);
  private readonly tesklinkService = inject(TesklinkService);
  protected readonly routingService = inject(RoutingService);

  protected readonly isSocialUser = inject(LoggedSessionService).isSocialSession();
  /**
   * A copy from the time of creation; it changes when openDeleteAccountDialog sets it again.
   */
  protected readonly currentAccounts = signal(this.tesklinkService.getMyCurrentAssociatedCenterOptions());
  /**
   * One flat list over all centres: two linked accounts at one centre and one at another give
   * three.
   */
  protected readonly linkedAccounts = computed(() => this.currentAccounts().flatMap(({ linkedAccounts }) => linkedAccounts));
  /**
   * With a single linked account, or outside a cross-centre session, there is nothing to choose
   * from.
   */
  protected readonly hasChoice = computed(() => this.isSocialUser && this.linkedAccounts().length > 1);

  protected readonly openDeleteAccountDialog = action(async (mode: DeleteAccountMode, idUser?: number | null) => {
    // Kept before the wait, because the session can end or change while the use case runs; read
    // afterwards, it would always equal itself.
    const session = sessionIdentity.current;
    // If this fails, the steps after it are skipped and the list stays as it was.
    await this.removeAccountCase.execute(mode, idUser);
    // Else they are the accounts of whoever has signed in since.
    if (session === sessionIdentity.current) this.currentAccounts.set(this.tesklinkService.getMyCurrentAssociatedCenterOptions());
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Delete account');
  }
}
