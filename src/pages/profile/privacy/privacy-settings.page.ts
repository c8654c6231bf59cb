import { ChangeDetectorRef, Component, computed, inject, linkedSignal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ChangeService } from '@app/core/loading/change.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import { type PrivacySettings, UserDetails } from '@app/models/accounts/user-details';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { AllowDasGateCase } from '@app/use-cases/settings/allow-das-gate.case';
import { ChangePictureCase } from '@app/use-cases/settings/change-picture.case';
import { SavePrivacySettingsCase } from '@app/use-cases/settings/save-privacy-settings.case';
import { loadMySettings } from '../my-settings';
import { saveOnLeaving } from '../save-on-leaving';

/** Younger members cannot consent to the use of their photo. */
const AGE_OF_CONSENT = 14;

/** How other members see this one, and whether the centre's doors may know the member by the face. */
@Component({
  selector: 'app-privacy-settings',
  imports: [SharedComponentsModule],
  templateUrl: './privacy-settings.page.html',
  styleUrls: ['../sections.css', './privacy-settings.page.css'],
})
export class PrivacySettingsPage {
  private readonly allowDasGateCase = inject(AllowDasGateCase);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly changePictureCase = inject(ChangePictureCase);
  private readonly changeService = inject(ChangeService);
  private readonly loaderService = inject(LoaderService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly routingService = inject(RoutingService);
  private readonly savePrivacySettingsCase = inject(SavePrivacySettingsCase);

  protected readonly appData = ApplicationService.center;
  protected readonly myDetails = this.loggedSessionService.member;
  protected readonly settings = loadMySettings(({ privacySettings }) => privacySettings);
  /** The page's own copy, which what is loaded meanwhile does not change. */
  protected readonly privacySettings = linkedSignal(() => this.settings.value() ?? new UserDetails().privacySettings);
  private readonly dasGateTermsAccepted = linkedSignal(() => this.settings.value()?.allowDasGateAccess ?? false);
  protected readonly isTooYoung = computed(() => (this.myDetails()?.age ?? 0) < AGE_OF_CONSENT);

  protected readonly leave = saveOnLeaving(
    this.settings,
    computed(() => {
      const settings = this.privacySettings();
      // The page can be left before the terms are accepted.
      return { ...settings, allowDasGateAccess: settings.allowDasGateAccess && this.dasGateTermsAccepted() };
    }),
    (settings) => this.savePrivacySettingsCase.execute(settings),
    () => this.routingService.goToBackPage(),
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('Privacy');
  }

  protected change(settings: Partial<PrivacySettings>): void {
    this.privacySettings.update((current) => ({ ...current, ...settings }));
  }

  protected readonly changePicture = action(() => this.changePictureCase.execute());

  protected readonly dasGateToggleChange = action(async (allowDasGateAccess: boolean) => {
    this.change({ allowDasGateAccess });
    if (!allowDasGateAccess) return;
    // The switch has to be drawn as on before a refusal can turn it off.
    this.changeDetector.detectChanges();
    const session = sessionIdentity.current;
    if (!this.changeService.tell(await this.allowDasGateCase.execute(this.dasGateTermsAccepted()))) {
      this.change({ allowDasGateAccess: false });
      return;
    }
    this.dasGateTermsAccepted.set(true);
    await whileLoading(this.loaderService, () => this.loggedSessionService.reloadUserDetailsData());
    if (session === sessionIdentity.current && !this.myDetails()?.picture) void this.changePicture();
  });
}
