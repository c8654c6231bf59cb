import { Component, inject } from '@angular/core';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { EmptyViewComponent } from '@app/shared/components/cards/empty-view.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { RoutingService } from '../../navigation/routing.service';
import { LoggedSessionService } from '../../session/logged-session.service';
import { LogoutService } from '../../session/logout.service';

/** For a navigation that ended in an error. */
@Component({
  selector: 'app-routing-error',
  imports: [CustomColorButtonComponent, EmptyViewComponent, IonContent, TranslatePipe],
  template: `
    <ion-content class="centered__content">
      <empty-view iconName="fa-route" [text]="'routing_error' | translate" />
      <custom-color-button [text]="'go_home' | translate" background="secondary_custom_color" (buttonClick)="goHome()" />
    </ion-content>
  `,
})
export class RoutingErrorPage {
  private readonly logoutService = inject(LogoutService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);

  protected async goHome(): Promise<void> {
    if (await this.sessionService.isLoggedIn()) this.routingService.goToDashboard();
    else await this.logoutService.logOut(false);
  }
}
