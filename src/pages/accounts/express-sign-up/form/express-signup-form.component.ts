import { Component, computed, DestroyRef, ElementRef, inject, input, output, signal, viewChildren } from '@angular/core';
import { action } from '@app/core/actions/action';
import { skipSecondTap } from '@app/core/actions/skip-second-tap';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { LanguageService } from '@app/core/language/language.service';
import { load } from '@app/core/loading/load';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { entryPointSession } from '@app/core/storage/entry-point-session';
import { parseDate } from '@app/models/common/parse-date';
import { CustomFieldSection, UserFieldId } from '@app/models/forms/custom-field';
import { UsersService } from '@app/services/users/users.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { TextToggleComponent } from '@app/shared/components/lists/text-toggle.component';
import { CustomFormComponent } from '@app/shared/forms/custom-form.component';
import { ExpressSignupCase, type SignupLink } from '@app/use-cases/accounts/express-signup.case';
import { TranslatePipe } from '@ngx-translate/core';
import { differenceInYears } from 'date-fns';
import { firstValueFrom } from 'rxjs';
import { CustomStepperComponent } from './custom-stepper.component';

const { BIC, BIRTHDAY, IBAN } = UserFieldId;

/** What the centre asks of somebody new, part by part. A new one is empty and knows nobody. */
@Component({
  selector: 'express-signup',
  imports: [
    CustomColorButtonComponent,
    CustomFormComponent,
    CustomStepperComponent,
    LoadStateComponent,
    TextToggleComponent,
    TranslatePipe,
  ],
  templateUrl: './express-signup-form.component.html',
  styleUrl: './express-signup-form.component.css',
})
export class ExpressSignupFormComponent {
  readonly link = input.required<SignupLink>();

  readonly sectionChange = output();
  /** The age of the new member; 0 when it was not told. */
  readonly registerSuccess = output<number>();

  private readonly destroyRef = inject(DestroyRef);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly expressSignupCase = inject(ExpressSignupCase);
  private readonly languageService = inject(LanguageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly toasterService = inject(ToasterService);
  private readonly usersService = inject(UsersService);
  private readonly forms = viewChildren(CustomFormComponent);

  protected readonly fields = load({
    params: () => this.link().idApplication,
    // Their labels are written when they come.
    ask: (idApplication) =>
      this.languageService.withTexts(() => firstValueFrom(this.usersService.getSignupFields(idApplication))),
  });
  /** Numbered in their order, whatever the server calls them: a section without fields is no step. */
  protected readonly sections = computed(() => {
    const fields = (this.fields.value() ?? []).filter(({ idField }) => idField !== BIC && idField !== IBAN);
    const numberOf = ({ section }: { section?: number }) => section || CustomFieldSection.USER;
    const numbers = [...new Set(fields.map(numberOf))].sort((one, other) => one - other);
    return (numbers.length ? numbers : [CustomFieldSection.USER]).map((number) => ({
      number,
      fields: fields.filter((field) => numberOf(field) === number),
    }));
  });
  readonly currentSection = signal(0);
  protected readonly isLastSection = computed(() => this.currentSection() === this.sections().length - 1);
  protected readonly newsToggleStatus = signal(false);
  protected readonly promotionsToggleStatus = signal(false);
  /** Stands at the button until the next try. */
  protected readonly failure = signal('');

  /** By section, as the request names them. */
  private readonly answers: Record<string, unknown>[] = [];

  private readonly register = action(async () => {
    const values: Record<string, unknown> = Object.assign({}, ...this.answers);
    const wishes = { news: this.newsToggleStatus(), promotions: this.promotionsToggleStatus() };
    this.failure.set('');
    const { idUser, isUnanswered, message = '', token } = await this.expressSignupCase.execute(this.link(), values, wishes);
    if (this.destroyRef.destroyed) return;
    if (!idUser || !token) {
      this.failure.set(isUnanswered ? 'sign_up_unanswered' : message);
      return;
    }
    const { id: idLanguage } = this.languageService.getLanguageFromCacheOrDefault();
    this.loggedSessionService.setEntryPointUserDetails({ idUser, idApplication: this.link().idApplication, idLanguage }, token);
    this.toasterService.showSuccessMessage();
    const birthday = values[`fields[${BIRTHDAY}]`];
    this.registerSuccess.emit(birthday ? differenceInYears(new Date(), parseDate(String(birthday))) : 0);
  });

  constructor() {
    entryPointSession.end();
  }

  protected goNextSectionOrRegister(): void {
    void this.forms()[this.currentSection()].submit();
  }

  /** The part on the screen is filled in as it must be. */
  protected goOn(values: Record<string, unknown>): void {
    this.answers[this.currentSection()] = values;
    if (this.isLastSection()) void this.register();
    else this.show(this.currentSection() + 1);
  }

  goBack(): void {
    if (!this.register.isRunning()) this.show(this.currentSection() - 1);
  }

  private show(section: number): void {
    this.failure.set('');
    this.currentSection.set(section);
    this.sectionChange.emit();
    skipSecondTap(this.element);
  }
}
