import { Component, computed, inject, input, output } from '@angular/core';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { SocialCenterAccounts } from '@app/models/accounts/login-account';
import type { CenterAddress } from '@app/models/center/app-data';
import { AddressPipe } from '@app/shared/pipes/texts/address.pipe';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { TranslatePipe } from '@ngx-translate/core';

/** A centre, or one of the member's accounts there. */
export interface SocialCenterCard {
  idCenter: number;
  centerName: string;
  centerAddress: CenterAddress;
  /** Null for a whole centre. */
  idUser: number | null;
  username: string;
  showAccessBlockedBadge: boolean;
  showArrowIcon: boolean;
}

/** The centres where a cross-centre member has accounts, or each of these accounts. */
@Component({
  selector: 'social-linked-accounts-list',
  imports: [AddressPipe, IonRippleEffect, TranslatePipe],
  template: `
    @for (card of cards(); track card.idCenter + '-' + card.idUser) {
      <button
        type="button"
        class="card ion-activatable"
        [class.blocked]="card.showAccessBlockedBadge"
        (click)="cardClicked.emit(card)"
      >
        <span class="texts">
          <span class="name">{{ card.centerName }}</span>
          @if (card.showAccessBlockedBadge) {
            <span class="badge">
              <i class="fal fa-lock" aria-hidden="true"></i>
              {{ 'access_blocked' | translate }}
            </span>
          }
          @if (card.username) {
            <span>{{ card.username }}</span>
          }
          @let address = card.centerAddress;
          <span class="address">
            {{ address.street | address: address.town : address.postalCode : address.country }}
          </span>
        </span>
        @if (showTrashIcon()) {
          <i class="fal fa-trash-alt" aria-hidden="true"></i>
        } @else if (card.showArrowIcon) {
          <i class="fal fa-chevron-right" aria-hidden="true"></i>
        }
        <ion-ripple-effect />
      </button>
    }
  `,
  styleUrls: ['../../../shared/components/cards/card.css', './center-card.css', './social-linked-accounts-list.component.css'],
})
export class SocialLinkedAccountsListComponent {
  readonly currentAccounts = input.required<SocialCenterAccounts[]>();
  readonly groupByCenters = input(false);
  readonly showAccessBlockedWarning = input(false);
  readonly showTrashIcon = input(false);

  readonly cardClicked = output<SocialCenterCard>();

  private readonly utilitiesService = inject(UtilitiesService);

  protected readonly cards = computed(() =>
    this.utilitiesService.sortArrayItemsByProperty(
      this.currentAccounts().flatMap((center) => this.buildCards(center)),
      'centerName',
    ),
  );

  private buildCards({ centerAddress, centerName, idCenter, linkedAccounts }: SocialCenterAccounts): SocialCenterCard[] {
    const build = (isBlocked: boolean, idUser: number | null = null, username = ''): SocialCenterCard => ({
      idCenter,
      centerName,
      centerAddress,
      idUser,
      username,
      showAccessBlockedBadge: this.showAccessBlockedWarning() && isBlocked,
      showArrowIcon: this.showAccessBlockedWarning() && !isBlocked,
    });
    if (this.groupByCenters()) return [build(linkedAccounts.every(({ isBlockedFromApp }) => isBlockedFromApp))];
    return linkedAccounts.map(({ idUser, isBlockedFromApp, username }) => build(isBlockedFromApp, idUser, username));
  }
}
