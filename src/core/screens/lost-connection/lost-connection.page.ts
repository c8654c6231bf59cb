import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { Subscription } from 'rxjs';
import { DeviceApp } from '../../device/device-app';
import { Network } from '../../device/network';
import { LanguageService } from '../../language/language.service';
import { RoutingService } from '../../navigation/routing.service';
import { LoggedSessionService } from '../../session/logged-session.service';
import { pageTexts } from '../page-texts';

/** Shown when the app starts on a device without network. It leaves by itself when the member comes back with one. */
@Component({
  selector: 'app-lost-connection',
  imports: [IonContent],
  templateUrl: './lost-connection.page.html',
  styleUrl: '../notice.css',
})
export class LostConnectionPage {
  private readonly deviceApp = inject(DeviceApp);
  private readonly network = inject(Network);
  private readonly routingService = inject(RoutingService);
  private readonly sessionService = inject(LoggedSessionService);

  protected readonly texts = pageTexts(inject(LanguageService), {
    connection_error: "It seems like you don't have an internet connection",
    check_connection: 'Check the WiFi settings and the data connection on your phone',
    connection_user_info: 'Open the app again to reload the view',
  });

  private resumes?: Subscription;

  ionViewWillEnter(): void {
    this.resumes = this.deviceApp.resumed.subscribe(() => void this.leaveWhenConnected());
  }

  ionViewWillLeave(): void {
    this.resumes?.unsubscribe();
  }

  private async leaveWhenConnected(): Promise<void> {
    if (!(await this.network.isConnected())) return;
    if (await this.sessionService.isLoggedIn()) this.routingService.goToDashboard();
    else this.routingService.goToLogin();
  }
}
