import { Component, computed, effect, inject, input, linkedSignal, signal, untracked, viewChildren } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { action } from '@app/core/actions/action';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LanguageService } from '@app/core/language/language.service';
import { load } from '@app/core/loading/load';
import { isOverlayOpen } from '@app/core/overlays/is-overlay-open';
import { ApplicationService, type RelatedCenter } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { escapeMarkup } from '@app/core/utilities/escape-markup';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { customization } from '@app/customization';
import { ResponseStatus } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { CustomField, CustomFieldSection, CustomFieldType, UserFieldId } from '@app/models/forms/custom-field';
import { SignUpPseudoField } from '@app/models/forms/sign-up-pseudo-field';
import { UsersService } from '@app/services/users/users.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { ModalHeaderComponent } from '@app/shared/components/headers/modal-header.component';
import { SearchRowComponent } from '@app/shared/components/lists/search-row.component';
import { controlState } from '@app/shared/forms/control-state';
import { FormDateItemComponent } from '@app/shared/forms/form-date-item.component';
import type { FormItemType } from '@app/shared/forms/form-item-type';
import { FormItemComponent } from '@app/shared/forms/form-item.component';
import { FormService, markWrongAnswers } from '@app/shared/forms/form.service';
import { FormatSelectOptionsPipe } from '@app/shared/forms/format-select-options.pipe';
import { FieldMaxDatePipe } from '@app/shared/pipes/forms/field-max-date.pipe';
import { FormLabelPipe } from '@app/shared/pipes/forms/form-label.pipe';
import { CreateUserCase, type SignUpRequest } from '@app/use-cases/accounts/create-user.case';
import { IonContent } from '@ionic/angular/ion-content';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { firstValueFrom, of } from 'rxjs';
import { getOnlineInfoFields, getTesklinkFields } from './account-fields';
import { completeAddress, type Place } from './complete-address';

const { USERNAME, PASSWORD, REPEAT_PASSWORD } = SignUpPseudoField;

const SECTION_TITLES: Readonly<Record<number, string>> = {
  [CustomFieldSection.ONLINE_INFO]: 'onlineInfo',
  [CustomFieldSection.USER]: 'userInfo',
  [CustomFieldSection.ADDRESS]: 'addressInfo',
  [CustomFieldSection.BANK]: 'bankInfo',
};

const ROW_TYPES: Partial<Record<CustomFieldType, FormItemType>> = {
  [CustomFieldType.EMAIL]: 'email',
  [CustomFieldType.NUMBER]: 'number',
  [CustomFieldType.PASSWORD]: 'password',
  [CustomFieldType.SELECTOR]: 'select',
  [CustomFieldType.TEXT]: 'text',
  [CustomFieldType.TEXTAREA]: 'textarea',
};

const AUTOCOMPLETE: Readonly<Record<number, ReturnType<FormItemComponent['autocomplete']>>> = {
  [USERNAME]: 'username',
  [PASSWORD]: 'new-password',
  [REPEAT_PASSWORD]: 'new-password',
  [UserFieldId.FIRST_NAME]: 'given-name',
  [UserFieldId.LAST_NAME]: 'family-name',
  [UserFieldId.EMAIL]: 'email',
  [UserFieldId.MOBILE]: 'tel',
  [UserFieldId.CODE]: 'postal-code',
};

/** Makes an account: see `CreateUserCase` for the three kinds. Closed only by its button, so that nothing typed is lost. */
@Component({
  selector: 'sign-up-modal',
  imports: [
    CustomColorButtonComponent,
    FieldMaxDatePipe,
    FormatSelectOptionsPipe,
    FormDateItemComponent,
    FormItemComponent,
    FormLabelPipe,
    IonContent,
    LoadStateComponent,
    ModalHeaderComponent,
    SearchRowComponent,
    TranslatePipe,
  ],
  templateUrl: './sign-up.modal.html',
  styleUrl: './sign-up.modal.css',
})
export class SignUpModal {
  readonly isSportToSocialSignup = input(false);
  readonly canLoginWithIdCard = input(false);

  private readonly applicationService = inject(ApplicationService);
  private readonly createUserCase = inject(CreateUserCase);
  private readonly dialogService = inject(DialogService);
  private readonly formService = inject(FormService);
  private readonly languageService = inject(LanguageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly modalElement = inject(IonModalToken);
  private readonly usersService = inject(UsersService);
  private readonly utilitiesService = inject(UtilitiesService);
  private readonly rows = viewChildren(FormItemComponent);

  /** Only a centre's own app asks what that centre wants to know. */
  private readonly isForCenter = computed(() => !this.isSportToSocialSignup() && this.utilitiesService.isPersonalizedApp());

  protected readonly relatedCenters = load({
    params: () => this.isForCenter(),
    ask: (isForCenter) => (isForCenter ? this.applicationService.getRelatedApplications() : of([])),
  });
  protected readonly selectedCenter = signal<RelatedCenter | null>(null);
  protected readonly filterText = signal('');
  protected readonly filteredCenters = computed(() => {
    const isFound = this.utilitiesService.searchFor(this.filterText());
    return this.relatedCenters.value()?.filter(({ name }) => isFound(name)) ?? [];
  });
  protected readonly hasToChoose = computed(() => !!this.relatedCenters.value()?.length && !this.selectedCenter());
  private readonly idCenter = computed(() => {
    if (!this.relatedCenters.value() || this.hasToChoose()) return undefined;
    return this.selectedCenter()?.id ?? customization.filterApp;
  });

  protected readonly centerFields = load({
    params: () => this.idCenter(),
    ask: async (idCenter) => {
      if (!this.isForCenter()) return getTesklinkFields();
      // Their labels are written when they come.
      return this.languageService.withTexts(() => firstValueFrom(this.usersService.getSignupFields(idCenter)));
    },
  });
  private readonly fields = computed(() => {
    const centerFields = this.centerFields.value();
    return centerFields && [...getOnlineInfoFields(this.canLoginWithIdCard()), ...centerFields.map(asked)];
  });
  /**
   * In another language the fields come anew, and so do they when the centre is chosen again; what was typed stays, unless it was
   * for another centre.
   */
  private readonly filledIn = linkedSignal<{ idCenter?: number; fields?: CustomField[] }, { idCenter?: number; form: FormGroup }>(
    {
      source: () => ({ idCenter: untracked(this.idCenter), fields: this.fields() }),
      computation: ({ idCenter, fields }, previous) => {
        if (!fields) return previous?.value ?? { form: this.formService.buildForm([]) };
        const form = this.formService.buildForm(fields);
        const filledIn = previous?.value.idCenter === idCenter ? previous?.value.form : null;
        form.patchValue(filledIn?.getRawValue() ?? this.getKnownValues());
        markWrongAnswers(form);
        return { idCenter, form };
      },
    },
  );
  protected readonly form = computed(() => this.filledIn().form);
  private readonly formState = controlState(this.form);
  protected readonly sections = computed(() => {
    const fields = this.fields()?.filter(hasInput) ?? [];
    return [...new Set(fields.map(({ section }) => section!))]
      .sort((one, other) => one - other)
      .map((section) => ({
        section,
        titleKey: SECTION_TITLES[section] ?? 'other',
        fields: fields.filter((field) => field.section === section),
      }));
  });
  protected readonly canSignUp = computed(() => {
    this.formState();
    return !!this.fields() && !this.hasToChoose() && this.form().valid;
  });
  protected readonly offerWords = computed(() => {
    const center = ApplicationService.center();
    return {
      full_name: this.loggedSessionService.member()?.username ?? '',
      application_name: center?.name ?? '',
      social_network: center?.profileName ?? '',
    };
  });

  private addressApiValues: Record<string, string | number> = {};
  protected readonly isUnanswered = signal(false);
  protected readonly UserFieldId = UserFieldId;
  protected readonly ROW_TYPES = ROW_TYPES;
  protected readonly AUTOCOMPLETE = AUTOCOMPLETE;

  protected readonly createNewAccount = action(async () => {
    const form = this.form();
    const request: SignUpRequest = {
      isSportToSocialSignup: this.isSportToSocialSignup(),
      fields: this.fields()!,
      addressValues: this.addressApiValues,
      relatedCenter: this.selectedCenter(),
      canLoginWithIdCard: this.canLoginWithIdCard(),
    };
    this.isUnanswered.set(false);
    const { isUnanswered = false, message, refusedField, success } = await this.createUserCase.execute(form, request);
    this.isUnanswered.set(isUnanswered);
    if (success === ResponseStatus.SUCCESS) {
      await this.dialogService.showMessage(message!);
      await this.modalElement.dismiss();
    } else if (message) {
      this.markRefusal(refusedField, message);
      await this.dialogService.showErrorMessage(escapeMarkup(message));
      const refused = this.rows().find((row) => row.id() === refusedField);
      // Who has closed the form meanwhile types elsewhere.
      if (isOverlayOpen()) refused?.focus();
    }
  });

  constructor() {
    effect(() => {
      for (const row of this.rows()) {
        if (row.id() === UserFieldId.ADDRESS) void this.completeField(row, 'geocode');
        if (row.id() === UserFieldId.CITY) void this.completeField(row, '(cities)');
      }
    });
  }

  protected selectApp(center: RelatedCenter): void {
    this.filterText.set('');
    if (center.id !== this.filledIn().idCenter) this.addressApiValues = {};
    this.selectedCenter.set(center);
  }

  /** The passwords are compared anew: the one that is typed checks itself. */
  protected checkPasswords({ idField }: CustomField): void {
    const other = { [PASSWORD]: REPEAT_PASSWORD, [REPEAT_PASSWORD]: PASSWORD }[idField];
    if (other !== undefined) this.form().get(String(other))?.updateValueAndValidity();
  }

  /** Stands under the field until its value changes. */
  private markRefusal(idField: number | undefined, message: string): void {
    const control = idField === undefined ? null : this.form().get(String(idField));
    control?.markAsTouched();
    control?.setErrors({ refused: message });
  }

  private getKnownValues(): Record<number, unknown> {
    const member = this.isSportToSocialSignup() ? this.loggedSessionService.member() : null;
    if (!member) return {};
    const [firstName = '', ...lastNames] = member.fullName.split(' ');
    const birthday = parseDate(member.birthday);
    return {
      [USERNAME]: member.username,
      [UserFieldId.FIRST_NAME]: firstName,
      [UserFieldId.LAST_NAME]: lastNames.join(' '),
      [UserFieldId.BIRTHDAY]: Number.isNaN(birthday.getTime()) ? '' : birthday,
      [UserFieldId.EMAIL]: member.email,
    };
  }

  private async completeField(row: FormItemComponent, kind: 'geocode' | '(cities)'): Promise<void> {
    await completeAddress(await row.getInputElement(), kind, (place) => {
      this.buildAddressInfo(place);
      if (kind === 'geocode') this.form().get(String(UserFieldId.ADDRESS))!.setValue(place.name);
    });
  }

  private buildAddressInfo({ id, name, town, postalCode, country, latitude, longitude }: Place): void {
    const { controls } = this.form();
    controls[UserFieldId.CITY]?.setValue(town);
    if (postalCode) controls[UserFieldId.CODE]?.setValue(postalCode);
    const values = {
      'address[address]': controls[UserFieldId.ADDRESS]?.value || name,
      'address[town]': town,
      'address[post_code]': Number.parseInt(postalCode, 10) || null,
      'address[country]': country,
      'address[lat]': latitude,
      'address[lng]': longitude,
      'address[id_place]': id,
    };
    this.addressApiValues = Object.fromEntries(Object.entries(values).filter(([, value]) => value !== null && value !== ''));
  }
}

/** What has no input here cannot be required. */
function asked(field: CustomField): CustomField {
  return hasInput(field) ? field : CustomField.of({ ...field, required: false });
}

function hasInput({ section, type }: CustomField): boolean {
  return !!section && (type === CustomFieldType.DATE || type in ROW_TYPES);
}
