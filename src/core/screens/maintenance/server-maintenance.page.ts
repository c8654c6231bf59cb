import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { CustomSpinnerComponent } from '@app/shared/components/controls/custom-spinner.component';
import { IonContent } from '@ionic/angular/ion-content';
import { firstValueFrom, type Subscription } from 'rxjs';
import { action } from '../../actions/action';
import { ApiMethod } from '../../api/api.enumerations';
import { ApiRoutes } from '../../api/api-routes';
import { AuthService } from '../../api/auth.service';
import { DeviceApp } from '../../device/device-app';
import { LanguageService } from '../../language/language.service';
import { optionalPageState } from '../../navigation/page-state';
import { hideModals } from '../../overlays/hide-modals';
import { injectGoHome } from '../go-home';
import { pageTexts } from '../page-texts';

type MaintenanceTexts = Record<
  'we_are_updating' | 'apologize_inconveniences' | 'working_on_experience' | 'back_to_normal' | 'try_again',
  string
>;

const ENGLISH: MaintenanceTexts = {
  we_are_updating: 'We are updating',
  apologize_inconveniences: 'We apologize for the inconveniences',
  working_on_experience: 'We are working to offer you the best application and experience',
  back_to_normal: 'Everything will be back to normal soon',
  try_again: 'Try again',
};
const OTHER_LANGUAGES: Readonly<Record<string, MaintenanceTexts>> = {
  es: {
    we_are_updating: 'Estamos actualizando',
    apologize_inconveniences: 'Disculpa las molestias',
    working_on_experience: 'Estamos trabajando para ofrecerte la mejor aplicación y experiencia',
    back_to_normal: 'Pronto todo volverá a la normalidad',
    try_again: 'Volver a intentarlo',
  },
  fr: {
    we_are_updating: 'Nous sommes en train de mettre à jour',
    apologize_inconveniences: 'Nous nous excusons pour les inconvénients que cela entraîne',
    working_on_experience: 'Nous travaillons pour vous offrir la meilleure application et la meilleure expérience',
    back_to_normal: 'Tout sera bientôt de retour à la normale',
    try_again: 'Réessayer',
  },
};

/** Shown while the back office is in maintenance. Leaves by itself when the member returns to the app and the server answers. */
@Component({
  selector: 'app-server-maintenance',
  imports: [CustomColorButtonComponent, CustomSpinnerComponent, IonContent],
  templateUrl: './server-maintenance.page.html',
  styleUrl: '../notice.css',
})
export class ServerMaintenancePage {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly deviceApp = inject(DeviceApp);
  private readonly goHome = injectGoHome();
  private readonly state = optionalPageState('isFromLink');

  protected readonly texts = pageTexts(inject(LanguageService), OTHER_LANGUAGES[navigator.language.slice(0, 2)] ?? ENGLISH);

  protected readonly checkServer = action(async () => {
    const reply = await firstValueFrom(this.authService.callApi(this.apiRoutes.isAliveUrl(), ApiMethod.GET));
    if (reply && this.state()?.isFromLink) history.back();
    else if (reply) await this.goHome();
  });

  private resumes?: Subscription;
  private showModals?: () => void;

  constructor() {
    // In a browser the member reloads the page.
    if (!inject(Router).navigated) void this.checkServer();
  }

  ionViewWillEnter(): void {
    this.showModals = hideModals();
    this.resumes = this.deviceApp.resumed.subscribe(() => void this.checkServer());
  }

  ionViewWillLeave(): void {
    this.resumes?.unsubscribe();
    this.showModals?.();
  }
}
