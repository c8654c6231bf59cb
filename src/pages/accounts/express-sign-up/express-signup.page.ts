import { afterRenderEffect, Component, computed, ElementRef, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { DialogService } from '@app/core/feedback/dialog.service';
import { load } from '@app/core/loading/load';
import { loadPart } from '@app/core/loading/load-part';
import { focusTitle } from '@app/core/navigation/page-focus';
import { RoutingService } from '@app/core/navigation/routing.service';
import { stepsInHistory } from '@app/core/navigation/steps-in-history';
import { keepInHistory } from '@app/core/navigation/tab-history';
import { type AppBasicData, ApplicationService } from '@app/core/session/application.service';
import { entryPointSession } from '@app/core/storage/entry-point-session';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { AppModule } from '@app/models/center/app-data';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { WebHeaderComponent } from '@app/shared/components/web/web-header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ExpressSignupDocumentComponent } from './documents/express-signup-document.component';
import { FinishSignupComponent } from './finish-signup.component';
import { ExpressSignupFormComponent } from './form/express-signup-form.component';
import { readSignupLink } from './read-signup-link';
import { ShopExpressSignupComponent } from './shop/shop-express-signup.component';

type ExpressSignupStep = 'signup' | 'terms_and_conditions' | 'shop' | 'finish';

/** The browser's steps that lie behind a new member: not even a double press of its back button leaves the page. */
const STEPS_OF_REGISTRATION = 2;

/** In the state of a history entry: whose sign-up a reload goes on with. */
const REGISTRANT = 'registrant';

/** A centre's sign-up link, on a phone or on a screen where one person signs up after another. */
@Component({
  selector: 'app-express-signup',
  imports: [
    ExpressSignupDocumentComponent,
    ExpressSignupFormComponent,
    FinishSignupComponent,
    IonContent,
    LoadStateComponent,
    ShopExpressSignupComponent,
    WebHeaderComponent,
  ],
  templateUrl: './express-signup.page.html',
  styleUrl: './express-signup.page.css',
})
export class ExpressSignupPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly dialogService = inject(DialogService);
  private readonly routingService = inject(RoutingService);
  private readonly translateService = inject(TranslateService);
  private readonly content = viewChild.required(IonContent);
  private readonly form = viewChild(ExpressSignupFormComponent);
  private readonly shop = viewChild<ShopExpressSignupComponent>('shop');

  protected readonly link = readSignupLink(inject(ActivatedRoute).snapshot, inject(UtilitiesService));
  protected readonly center = load({
    params: () => this.link?.idApplication,
    ask: (idApplication) => this.loadCenter(idApplication),
    // It doesn't change while somebody signs up.
    once: true,
  });
  protected readonly currentStep = signal<ExpressSignupStep>('signup');
  protected readonly shopCode = loadPart(
    () => this.currentStep() === 'shop',
    () => import('./shop/shop-express-signup.component'),
  );
  /** In whole years; 0 when it isn't known. Some memberships depend on it. */
  protected readonly userAge = signal(0);
  /** All documents are signed or accepted. */
  protected readonly hasAgreed = signal(false);
  protected readonly hasOffers = computed(() => {
    const { items = [], memberships = [], tickets = [], vouchers = [] } = this.link ?? {};
    const sellsItems = this.center.value()?.modules.some(({ id }) => id === AppModule.POS);
    return [...(sellsItems ? items : []), ...memberships, ...tickets, ...vouchers].length > 0;
  });

  constructor() {
    if (!this.link) this.routingService.goToErrorView();
    this.goOnAfterReload();
    stepsInHistory(
      computed(() => this.countSteps()),
      () => this.goBack(),
    );
    const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let hasMoved = false;
    // What was tapped is gone, or means something else.
    afterRenderEffect(() => {
      const steps = this.countSteps();
      hasMoved ||= steps > 0;
      if (hasMoved) focusTitle(page);
    });
    entryPointSession.refused.pipe(takeUntilDestroyed()).subscribe(() => void this.startAgain());
  }

  protected showDocuments(userAge: number): void {
    this.userAge.set(userAge);
    this.hasAgreed.set(false);
    entryPointSession.note({ userAge });
    keepInHistory({ [REGISTRANT]: entryPointSession.get()?.idUser });
    this.show('terms_and_conditions');
  }

  protected leaveDocuments(): void {
    this.hasAgreed.set(true);
    entryPointSession.note({ hasAgreed: true });
    this.show(this.hasOffers() ? 'shop' : 'finish');
  }

  protected show(step: ExpressSignupStep): void {
    if (step === 'finish') entryPointSession.end();
    this.currentStep.set(step);
    this.scrollToTop();
  }

  protected scrollToTop(): void {
    void this.content().scrollToTop();
  }

  /** A payment may just have come through. Who opens the link anew is somebody else, and begins with the form. */
  private goOnAfterReload(): void {
    const { hasAgreed = false, hasBought, idUser, userAge = 0 } = entryPointSession.get() ?? {};
    if (!idUser || idUser !== history.state?.[REGISTRANT]) return;
    this.userAge.set(userAge);
    this.hasAgreed.set(hasAgreed);
    if (hasBought) this.currentStep.set('finish');
    else this.currentStep.set(hasAgreed ? 'shop' : 'terms_and_conditions');
  }

  private async loadCenter(idApplication: number): Promise<AppBasicData | null> {
    const center = await firstValueFrom(this.applicationService.getAppBasicData(idApplication));
    if (center === undefined) this.routingService.goToErrorView(null, this.translateService.instant('error.4'));
    return center ?? null;
  }

  private countSteps(): number {
    if (this.currentStep() === 'signup') return this.form()?.currentSection() ?? 0;
    return STEPS_OF_REGISTRATION + (this.currentStep() === 'shop' ? 1 + (this.shop()?.steps() ?? 0) : 0);
  }

  /** Nobody registers twice: the way back ends at the documents, and the end has none. */
  private goBack(): void {
    const shop = this.shop();
    if (this.currentStep() === 'signup') this.form()?.goBack();
    else if (shop?.steps() || shop?.buyItem.isRunning()) shop.goBack();
    else if (this.currentStep() === 'shop') this.show('terms_and_conditions');
  }

  /** The account is there, but its first session has run out. What was being paid then may be paid. */
  private async startAgain(): Promise<void> {
    this.show('signup');
    await this.dialogService.showMessage(this.translateService.instant('sign_up_session_over'), 'information');
  }
}
