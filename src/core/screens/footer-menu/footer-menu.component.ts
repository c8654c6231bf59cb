import { Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonRippleEffect } from '@ionic/angular/ion-ripple-effect';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';
import { RoutingService } from '../../navigation/routing.service';
import { ApplicationService } from '../../session/application.service';
import { LoggedSessionService } from '../../session/logged-session.service';

@Component({
  selector: 'footer-menu',
  imports: [CustomImgComponent, IonRippleEffect, TranslatePipe],
  templateUrl: './footer-menu.component.html',
  styleUrl: './footer-menu.component.css',
})
export class FooterMenuComponent {
  private readonly router = inject(Router);
  private readonly routingService = inject(RoutingService);

  protected readonly member = inject(LoggedSessionService).member;
  protected readonly center = ApplicationService.center;
  /** The first segment of the address tells whose page is open. */
  protected readonly current = computed(
    () => this.router.lastSuccessfulNavigation()?.finalUrl?.root.children['primary']?.segments[0]?.path,
  );

  protected goToHomeView(): void {
    if (this.router.url !== '/dashboard') this.routingService.goToDashboard();
  }

  protected goToMyProfile(): void {
    this.routingService.goToMyProfile(false);
  }

  protected goToCenterView(): void {
    this.routingService.goToCenter();
  }
}
