import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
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
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly router = inject(Router);
  private readonly routingService = inject(RoutingService);

  protected readonly myDetails = signal(this.loggedSessionService.getMyDetails());
  protected readonly centerName = signal(ApplicationService.getCenterName());
  protected readonly centerLogo = signal(ApplicationService.getCenterLogo());

  constructor() {
    this.loggedSessionService.myDetailsSubject
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.myDetails.set(this.loggedSessionService.getMyDetails()));
    ApplicationService.appDataSubject.pipe(takeUntilDestroyed()).subscribe(() => {
      this.centerName.set(ApplicationService.getCenterName());
      this.centerLogo.set(ApplicationService.getCenterLogo());
    });
  }

  protected goToHomeView(): void {
    if (this.router.url !== '/dashboard') this.routingService.goToDashboard();
  }

  protected goToMyProfile(): void {
    this.routingService.goToMyProfile();
  }

  protected goToCenterView(): void {
    this.routingService.goToCenter();
  }
}
