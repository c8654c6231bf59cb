import { Component, inject } from '@angular/core';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { IonContent } from '@ionic/angular/ion-content';
import type { Subscription } from 'rxjs';
import { action } from '../../actions/action';
import { DeviceApp } from '../../device/device-app';
import { Network } from '../../device/network';
import { LanguageService } from '../../language/language.service';
import { injectGoHome } from '../go-home';
import { pageTexts } from '../page-texts';

/** Shown when the app starts on a device without network. Leaves by itself when the member returns to the app with one. */
@Component({
  selector: 'app-lost-connection',
  imports: [CustomColorButtonComponent, IonContent],
  templateUrl: './lost-connection.page.html',
  styleUrl: '../notice.css',
})
export class LostConnectionPage {
  private readonly deviceApp = inject(DeviceApp);
  private readonly goHome = injectGoHome();
  private readonly network = inject(Network);

  protected readonly texts = pageTexts(inject(LanguageService), {
    connection_error: "It seems like you don't have an internet connection",
    check_connection: 'Check the WiFi settings and the data connection on your phone',
    connection_user_info: 'Open the app again to reload the view',
    try_again: 'Try again',
  });
  protected readonly leaveWhenConnected = action(async () => {
    if (await this.network.isConnected()) await this.goHome();
  });

  private resumes?: Subscription;

  ionViewWillEnter(): void {
    this.resumes = this.deviceApp.resumed.subscribe(() => void this.leaveWhenConnected());
    void this.leaveWhenConnected();
  }

  ionViewWillLeave(): void {
    this.resumes?.unsubscribe();
  }
}
