import { Component, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup } from '@angular/forms';
import { action } from '@app/core/actions/action';
import type { ApiParams } from '@app/core/api/request-encoding';
import { LoaderService } from '@app/core/feedback/loader.service';
import { whileLoading } from '@app/core/feedback/with-loader';
import { LanguageService } from '@app/core/language/language.service';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { MeasurementSystem } from '@app/models/accounts/user-details';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { CustomFieldSection } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
import type { HeaderButton } from '@app/shared/components/headers/header-button';
import { CustomFormComponent } from '@app/shared/forms/custom-form.component';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { ChangeAvatarCase } from '@app/use-cases/settings/change-avatar.case';
import { ChangeLanguageCase } from '@app/use-cases/settings/change-language.case';
import { ChangeMeasurementSystemCase } from '@app/use-cases/settings/change-measurement-system.case';
import { EditProfileCase } from '@app/use-cases/settings/edit-profile.case';
import { TranslateService } from '@ngx-translate/core';
import { forkJoin, map } from 'rxjs';

/** The photo, the account and what the centre knows of the member. */
@Component({
  selector: 'app-edit-profile',
  imports: [SharedComponentsModule],
  templateUrl: './edit-profile.page.html',
  styleUrl: './edit-profile.page.css',
})
export class EditProfilePage {
  private readonly changeAvatarCase = inject(ChangeAvatarCase);
  private readonly changeLanguageCase = inject(ChangeLanguageCase);
  private readonly changeMeasurementSystemCase = inject(ChangeMeasurementSystemCase);
  private readonly changeService = inject(ChangeService);
  private readonly editProfileCase = inject(EditProfileCase);
  private readonly languageService = inject(LanguageService);
  private readonly loaderService = inject(LoaderService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalController = inject(ModalController);
  private readonly translateService = inject(TranslateService);
  private readonly usersService = inject(UsersService);

  protected readonly appData = ApplicationService.center;
  protected readonly myDetails = this.loggedSessionService.member;
  protected readonly customForm = viewChild(CustomFormComponent);

  /** Once: what the member has typed stays on the next entry. */
  protected readonly data = load({
    ask: () =>
      forkJoin([this.usersService.getEditableFields(), this.usersService.getMyFieldValues()]).pipe(
        map(([fields, fieldValues]) => {
          if (!fields || !fieldValues) return null;
          const shown = [CustomFieldSection.USER, CustomFieldSection.ADDRESS];
          return { fields: fields.filter(({ section }) => shown.includes(section!)), fieldValues };
        }),
      ),
    once: true,
  });
  /** The same fields in another language keep their form, with all that was typed. */
  protected readonly formId = computed(() =>
    this.data
      .value()
      ?.fields.map(({ idField, type }) => `${idField}/${type}`)
      .join(),
  );
  protected readonly headerButtons = computed<HeaderButton[]>(() => [
    {
      id: 0,
      iconClass: 'fas fa-check green__i',
      showButton: !!this.data.value()?.fields.length,
      label: this.translateService.instant('save'),
    },
  ]);

  private readonly availableLanguages = toSignal(this.languageService.getLanguages(), { initialValue: [] });
  protected readonly languages = computed(() =>
    this.availableLanguages().map(({ id, name }) => ({ id, text: this.translateService.instant(name) })),
  );
  protected readonly unitSystems = computed(() => [
    { id: MeasurementSystem.KG, text: `${this.translateService.instant('metric_system')} (Kg)` },
    { id: MeasurementSystem.LBS, text: `${this.translateService.instant('imperial_system')} (Lbs)` },
  ]);
  protected readonly form = new FormGroup({
    username: new FormControl(this.loggedSessionService.getMyParentAccountUsername(), { nonNullable: true }),
    password: new FormControl('******', { nonNullable: true }),
    unitSystem: new FormControl(this.loggedSessionService.getMyDetails().measurementSystem, { nonNullable: true }),
    language: new FormControl(this.languageService.getLanguageFromCacheOrDefault().id, { nonNullable: true }),
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('Edit profile');
    const { language, unitSystem } = this.form.controls;
    language.valueChanges.pipe(takeUntilDestroyed()).subscribe((id) => void this.changeLanguage(id));
    unitSystem.valueChanges.pipe(takeUntilDestroyed()).subscribe((system) => void this.changeUnitSystem(system));
  }

  protected readonly changeAvatar = action(() => this.changeAvatarCase.execute());

  protected readonly changeUsername = action(async () => {
    const { UsernameModal } = await import('@app/pages/accounts/modals/username.modal');
    const { username } = this.form.controls;
    const modal = await this.modalController.create({
      component: UsernameModal,
      componentProps: { username: username.value },
      titleKey: 'changeUsername',
    });
    await modal.present();
    await modal.onDidDismiss();
    username.setValue(this.loggedSessionService.getMyParentAccountUsername());
  });

  protected readonly changePassword = action(async () => {
    const { ChangePasswordModal } = await import('@app/pages/accounts/modals/change-password.modal');
    const modal = await this.modalController.create({ component: ChangePasswordModal, titleKey: 'changePassword' });
    await modal.present();
  });

  protected readonly save = action(
    async (changes: Record<string, unknown>) => {
      const values = changes as ApiParams;
      const request = () => this.editProfileCase.execute(values);
      const result = await this.data.change(request, (now) => this.editProfileCase.found(now.fieldValues, values));
      if (!this.changeService.tell(result)) return;
      this.customForm()?.markAsSaved();
      await whileLoading(this.loaderService, () => this.loggedSessionService.reloadUserDetailsData());
    },
    () => this.data,
  );

  private readonly changeUnitSystem = action(async (system: MeasurementSystem) => {
    this.tellFailure(await this.changeMeasurementSystemCase.execute(system));
    this.form.controls.unitSystem.setValue(this.myDetails()?.measurementSystem ?? system, { emitEvent: false });
  });

  private readonly changeLanguage = action(async (id: number) => {
    const language = this.availableLanguages().find((other) => other.id === id);
    if (!language) return;
    this.tellFailure(await this.changeLanguageCase.execute(language));
    // The centre writes its own fields in the language that the server knows by now.
    this.data.reload();
  });

  private tellFailure(result: UseCaseResult): void {
    if (result.success !== ResponseStatus.SUCCESS) this.changeService.tell(result);
  }
}
