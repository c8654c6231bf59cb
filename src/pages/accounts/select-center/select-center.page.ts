import { Component, computed, inject, signal, untracked } from '@angular/core';
import { type SocialCenter, TesklinkService } from '@app/core/api/tesklink.service';
import { action } from '@app/core/actions/action';
import { onGoBack } from '@app/core/device/on-go-back';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { AccountsService, isSameName } from '@app/core/session/accounts.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { LoginAndLogoutBridgeService } from '@app/services/sign-in/login-and-logout-bridge.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AddCenterCase } from '@app/use-cases/centers/add-center.case';
import { ChangeCenterCase } from '@app/use-cases/centers/change-center.case';
import { GeolocationService } from './geolocation.service';
import { SocialLinkedAccountsListComponent } from './social-linked-accounts-list.component';

/** A cross-centre member enters one of their centres, or joins another. */
@Component({
  selector: 'app-select-center',
  imports: [SharedComponentsModule, SocialLinkedAccountsListComponent],
  templateUrl: './select-center.page.html',
  styleUrls: ['../../../shared/components/cards/card.css', './center-card.css', './select-center.page.css'],
})
export class SelectCenterPage {
  private readonly accountsService = inject(AccountsService);
  private readonly addCenterCase = inject(AddCenterCase);
  private readonly changeCenterCase = inject(ChangeCenterCase);
  private readonly geolocationService = inject(GeolocationService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly loginAndLogoutBridgeService = inject(LoginAndLogoutBridgeService);
  private readonly routingService = inject(RoutingService);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly utilitiesService = inject(UtilitiesService);

  private readonly member = this.loggedSessionService.member;
  private readonly busy = signal(false);
  private readonly foundNames = signal<string[] | null>(null);

  protected readonly currentAccounts = computed(() => {
    LocalStorageService.follow(StorageKey.STORED_ACCOUNTS);
    return untracked(() => this.tesklinkService.getMyCurrentAssociatedCenterOptions());
  });
  protected readonly availableCenters = load({ ask: () => this.loadAvailableCenters() });
  /** The member may have joined one on another device meanwhile. */
  private readonly newCenters = computed(() => {
    const known = new Set(this.currentAccounts().map(({ idCenter }) => idCenter));
    return (this.availableCenters.value() ?? []).filter(({ idCenter }) => !known.has(idCenter));
  });
  protected readonly centerNames = computed(() => this.newCenters().map(({ name }) => name));
  protected readonly filteredAvailableCenters = computed(() => {
    const [centers, names] = [this.newCenters(), this.foundNames()];
    return names ? centers.filter(({ name }) => names.includes(name)) : centers;
  });

  protected readonly enterCenter = action(async (idCenter: number) => {
    const center = this.currentAccounts().find((group) => group.idCenter === idCenter);
    const idCurrentUser = this.member()?.idUser;
    const account = center && (await this.changeCenterCase.execute(center));
    if (account && account.idUser === idCurrentUser) this.routingService.goToDashboard();
  }, this.busy);

  protected readonly addCenter = action(
    ({ idCenter, name }: SocialCenter) => this.addCenterCase.execute(idCenter, name),
    this.busy,
  );

  /** With a session it only goes back. Without one it returns to another account of this device, or signs out. */
  protected readonly goBack = action(async () => {
    if (this.member()) return this.routingService.goToBackPage();
    const username = this.loggedSessionService.getMyParentAccountUsername();
    const other = this.accountsService
      .getStoredAccounts()
      .find((account) => account.credentials.password && !isSameName(account.username, username));
    if (other) await this.loginAndLogoutBridgeService.standardLogin(other.credentials, true);
    else await this.loginAndLogoutBridgeService.logoutButTryToLoginWithOtherAccount();
  }, this.busy);

  protected readonly defaultImage = TesklinkService.getCenterDefaultImage();

  constructor() {
    GoogleAnalyticsService.trackRoute('Select center');
    onGoBack(() => this.goBack());
  }

  protected showFound(names: string[]): void {
    this.foundNames.set(names);
  }

  /** Nearest first, or by name where the position is not known. */
  private async loadAvailableCenters(): Promise<SocialCenter[] | null> {
    const centers = await this.tesklinkService.getSocialLinkedAndUnlikedAccounts();
    if (!centers) return null;
    const sorted = await this.geolocationService.sortSocialCentersByProximity(centers.unlinked);
    return sorted ?? this.utilitiesService.sortArrayItemsByProperty(centers.unlinked, 'name');
  }
}
