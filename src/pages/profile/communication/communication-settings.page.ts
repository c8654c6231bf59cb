/*
 * Lets the member edit a local copy of the loaded e-mail preferences and hands it over for saving
 * when the page is left. The main switch and the single kinds write to the same copy. A second
 * copy remembers the kinds while e-mails are off, so that switching them on again brings the
 * earlier choice back.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { CommunicationPreferences } from '@app/models/accounts/user-details';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { SaveCommunicationPreferencesCase } from '@app/use-cases/settings/save-communication-preferences.case';
import { loadMySettings } from '../my-settings';
import { saveOnLeaving } from '../save-on-leaving';

/**
 * Stands in until the settings are loaded, and is also what the main switch sets when it goes off.
 * The object is shared, so it must not be changed in place; the methods below build new objects
 * instead.
 */
const NONE: CommunicationPreferences = {
  receiveEmails: false,
  receiveConversationEmails: false,
  receiveEventEmails: false,
  receiveMarketingPromotions: false,
  receiveNewsletters: false,
};

/** Which e-mails the centre may send: all of them with one switch, or each kind. */
@Component({
  selector: 'app-communication-settings',
  imports: [SharedComponentsModule],
  templateUrl: './communication-settings.page.html',
  styleUrl: '../sections.css',
})
export class CommunicationSettingsPage {
  private readonly routingService = inject(RoutingService);
  private readonly saveCommunicationPreferencesCase = inject(SaveCommunicationPreferencesCase);

  protected readonly settings = loadMySettings(({ communicationPreferences }) => communicationPreferences);
  /**
   * Can be written to, and starts again from the loaded value whenever that changes, which drops
   * edits made before.
   */
  protected readonly communicationPreferences = linkedSignal(() => this.settings.value() ?? NONE);
  /** What comes back when e-mails are switched on again. */
  private readonly cachedPreferences = linkedSignal(() => this.settings.value() ?? NONE);

  /**
   * Gets the loaded settings and the edited copy as signals, so both are read when the member
   * leaves and not now.
   */
  protected readonly leave = saveOnLeaving(
    this.settings,
    this.communicationPreferences,
    (preferences) => this.saveCommunicationPreferencesCase.execute(preferences),
    () => this.routingService.goToMyProfile(),
  );

  constructor() {
    GoogleAnalyticsService.trackRoute('Communication');
  }

  protected changeReceiveEmails(receiveEmails: boolean): void {
    // Has to come before the next step, which overwrites the preferences; otherwise NONE would be
    // remembered.
    if (!receiveEmails) this.cachedPreferences.set(this.communicationPreferences());
    // The new receiveEmails comes after the spread and wins over the remembered one. If the
    // settings were loaded with receiveEmails false and receiveNewsletters true, switching on
    // gives true for both.
    this.communicationPreferences.set(receiveEmails ? { ...this.cachedPreferences(), receiveEmails } : NONE);
  }

  /**
   * Merges one or more kinds into the copy: { receiveNewsletters: true } leaves the other four as
   * they are.
   */
  protected change(preferences: Partial<CommunicationPreferences>): void {
    this.communicationPreferences.update((current) => ({ ...current, ...preferences }));
  }
}
