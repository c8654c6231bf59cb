import { Component, computed, inject, linkedSignal } from '@angular/core';
import { onGoBack } from '@app/core/device/on-go-back';
import { pageState } from '@app/core/navigation/page-state';
import { RoutePath } from '@app/core/navigation/route-path';
import { RoutingService } from '@app/core/navigation/routing.service';
import { stepsInHistory } from '@app/core/navigation/steps-in-history';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import type { MembershipProfile } from '@app/models/shop/membership-profile';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { MembershipItemComponent } from './membership-item.component';

/** One membership to buy. */
@Component({
  selector: 'app-membership',
  imports: [MembershipItemComponent, SharedComponentsModule],
  template: `
    <ion-content>
      <img-header-buttons
        [customBackButton]="true"
        [defaultImage]="background"
        [showOpacityOnDefaultImage]="false"
        (backButtonClick)="goBack()"
      />
      @if (state(); as state) {
        <membership-item [idMembership]="state.idMembership" [userAge]="userAge()" [(selectedProfile)]="selectedProfile" />
      }
    </ion-content>
  `,
  styles: `
    img-header-buttons {
      --picture-height: 128px;
    }
  `,
})
export class MembershipPage {
  private readonly routingService = inject(RoutingService);

  protected readonly state = pageState('idMembership');
  private readonly member = inject(LoggedSessionService).member;
  protected readonly userAge = computed(() => this.member()?.age ?? 0);
  protected readonly selectedProfile = linkedSignal<number | undefined, MembershipProfile | null>({
    source: () => this.state()?.idMembership,
    computation: () => null,
  });
  protected readonly background = RoutePath.DEFAULT_BACKGROUND;

  constructor() {
    onGoBack(() => this.goBack());
    stepsInHistory(
      computed(() => Number(this.selectedProfile() !== null)),
      () => this.goBack(),
    );
  }

  /** From a way to pay to the list of them, and from there out. */
  protected goBack(): void {
    if (this.selectedProfile()) this.selectedProfile.set(null);
    else void this.routingService.goToBackPage();
  }
}
