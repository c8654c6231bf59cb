import { inject, Service } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { BOOKED_ON, REGISTRATION_TYPE } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { ApiParams } from '@app/core/api/request-encoding';
import { TesklinkApiRoutes } from '@app/core/api/tesklink-api-routes';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { ApplicationService, type RelatedCenter } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { DatesService } from '@app/core/time/dates.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { customization } from '@app/customization';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { Sent, UseCaseResult } from '@app/models/common/use-case-result';
import { type CustomField, UserFieldId } from '@app/models/forms/custom-field';
import { SignUpPseudoField } from '@app/models/forms/sign-up-pseudo-field';
import { FormService } from '@app/shared/forms/form.service';
import { TranslateService } from '@ngx-translate/core';

export interface SignUpRequest {
  /** The member of a centre gets a cross-centre account as well. */
  isSportToSocialSignup: boolean;
  fields: readonly CustomField[];
  /** What the place says that was chosen for the address. */
  addressValues: Readonly<Record<string, string | number>>;
  relatedCenter: RelatedCenter | null;
  canLoginWithIdCard: boolean;
}

export interface SignUpResult extends UseCaseResult {
  /** The field whose value was refused. */
  refusedField?: number;
}

/** What the codes of "error.signUp" are about. */
const REFUSED_FIELDS: Readonly<Record<string, number>> = {
  1: SignUpPseudoField.USERNAME,
  2: UserFieldId.EMAIL,
  4: SignUpPseudoField.PASSWORD,
  5: SignUpPseudoField.USERNAME,
  6: UserFieldId.ID_CARD,
  7: UserFieldId.ID_CARD,
  8: SignUpPseudoField.REPEAT_PASSWORD,
  9: UserFieldId.BIRTHDAY,
  10: UserFieldId.MOBILE,
  11: UserFieldId.EMAIL,
  12: UserFieldId.EMAIL,
  13: UserFieldId.IBAN,
  14: UserFieldId.CODE,
};

/** What somebody else has already: the user name, the e-mail address or the id card. */
const TAKEN_ERRORS = [1, 2, 6];

/** Makes an account: at a centre, on the cross-centre platform, or there for a member of a centre. Nobody is signed in by it. */
@Service()
export class CreateUserCase {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly datesService = inject(DatesService);
  private readonly formService = inject(FormService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly tesklinkApiRoutes = inject(TesklinkApiRoutes);
  private readonly tesklinkService = inject(TesklinkService);
  private readonly translateService = inject(TranslateService);
  private readonly utilitiesService = inject(UtilitiesService);

  /** Names, addresses and id cards of the tries that got no answer. */
  private readonly unanswered = new Set<unknown>();

  async execute(form: FormGroup, request: SignUpRequest): Promise<Sent<SignUpResult>> {
    const result = await this.send(form, request);
    if (result.isUnanswered) {
      const values = TAKEN_ERRORS.map((code) => form.get(String(REFUSED_FIELDS[code]))?.value);
      for (const value of values.filter(Boolean)) this.unanswered.add(value);
    }
    return result;
  }

  private send(form: FormGroup, request: SignUpRequest): Promise<Sent<SignUpResult>> {
    if (request.isSportToSocialSignup) return this.createAndBindAccount(form);
    return this.utilitiesService.isPersonalizedApp() ? this.createSportAccount(form, request) : this.createTesklinkAccount(form);
  }

  private async createAndBindAccount(form: FormGroup): Promise<Sent<SignUpResult>> {
    const { idUser, idApplication, hasConfirmedEmail } = this.loggedSessionService.getMyDetails();
    const { firstName, lastName, birthDate, email, username, password, confirmPassword } = this.getCreateUserParams(form);
    const params = {
      name: firstName,
      surname: lastName,
      birth_date: birthDate,
      email,
      username,
      'plain_password[first]': password,
      'plain_password[second]': confirmPassword,
      terms_accepted: 0,
      email_confirmed: hasConfirmedEmail,
      id_application: idApplication,
      id_user: undefined,
    };
    const url = this.apiRoutes.createSocialAccountAndBindUrl(idUser);
    return this.create(
      form,
      url,
      params,
      hasConfirmedEmail ? 'success.signUpTesklink' : 'tesklink_account_created_with_pending_email',
    );
  }

  private async createTesklinkAccount(form: FormGroup): Promise<Sent<SignUpResult>> {
    if (UtilitiesService.isSandboxEnvironment()) {
      return { success: ResponseStatus.PROCESS_CANCELLED, message: this.translateService.instant('test_mode_not_allowed') };
    }
    const { firstName, lastName, birthDate, email, username, password, confirmPassword } = this.getCreateUserParams(form);
    const body = {
      name: firstName,
      surname: lastName,
      birthDate,
      email,
      username,
      plainPassword: { first: password, second: confirmPassword },
      termsAccepted: 0,
      site_id: this.tesklinkService.getFilterAppName(),
    };
    return this.create(form, this.tesklinkApiRoutes.createAccountUrl(), body as object as ApiParams, 'success.signUpTesklink');
  }

  private async createSportAccount(
    form: FormGroup,
    { fields, addressValues, relatedCenter, canLoginWithIdCard }: SignUpRequest,
  ): Promise<Sent<SignUpResult>> {
    const valueOf = (id: number): string => form.controls[id]?.value || '';
    const address = {
      ...addressValues,
      ...withoutEmpty({
        'address[address]': valueOf(UserFieldId.ADDRESS),
        'address[town]': valueOf(UserFieldId.CITY),
        'address[post_code]': valueOf(UserFieldId.CODE),
      }),
    };
    const params = {
      id_application: relatedCenter?.id ?? customization.filterApp,
      username: canLoginWithIdCard ? '' : valueOf(SignUpPseudoField.USERNAME).trim(),
      password: valueOf(SignUpPseudoField.PASSWORD),
      registration_type: REGISTRATION_TYPE,
      platform: BOOKED_ON,
      ...withoutEmpty(await this.formService.formatFields([...fields], form, 'fields')),
      ...address,
    } as ApiParams;
    const centerName = relatedCenter?.name ?? ApplicationService.getCenterName();
    return this.create(form, this.apiRoutes.createUserUrl(), params, 'success.signUp.4', centerName, true);
  }

  private getCreateUserParams({ controls }: FormGroup) {
    const birthday = this.datesService.getYearMonthDateNumericFormat(controls[UserFieldId.BIRTHDAY]!.value);
    return {
      firstName: controls[UserFieldId.FIRST_NAME]!.value as string,
      lastName: controls[UserFieldId.LAST_NAME]!.value as string,
      birthDate: birthday.split('-').reverse().join('/'),
      email: (controls[UserFieldId.EMAIL]!.value as string).trim(),
      username: (controls[SignUpPseudoField.USERNAME]!.value as string).trim(),
      password: controls[SignUpPseudoField.PASSWORD]!.value as string,
      confirmPassword: controls[SignUpPseudoField.REPEAT_PASSWORD]!.value as string,
    };
  }

  /** A cross-centre account is one of the edition. */
  private async create(
    form: FormGroup,
    url: string,
    params: ApiParams,
    successKey: string,
    centerName = this.utilitiesService.getAppName(),
    isPublic = false,
  ): Promise<Sent<SignUpResult>> {
    const result = await this.authService.send(url, params, {
      isPublic,
      errors: (code) => this.utilitiesService.getFormErrors(code),
      values: () => ({ application_name: centerName }),
      read: () => ({ success: ResponseStatus.SUCCESS, message: this.translateService.instant(successKey) }),
    });
    if (!result.code) return result as Sent<SignUpResult>;
    const refusedField = REFUSED_FIELDS[result.code];
    const isMaybeOwn = TAKEN_ERRORS.includes(Number(result.code)) && this.unanswered.has(form.get(String(refusedField))?.value);
    return { ...result, refusedField, ...(isMaybeOwn && { message: this.translateService.instant('sign_up_maybe_yours') }) };
  }
}

function withoutEmpty(values: Record<string, unknown>): Record<string, unknown> {
  return Object.fromEntries(Object.entries(values).filter(([, value]) => value));
}
