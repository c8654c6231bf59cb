import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { DialogService } from '@app/core/feedback/dialog.service';
import { load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { entryPointSession } from '@app/core/storage/entry-point-session';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { AppModule } from '@app/models/center/app-data';
import { LoadStateComponent } from '@app/shared/components/controls/load-state.component';
import { WebHeaderComponent } from '@app/shared/components/web/web-header.component';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslateService } from '@ngx-translate/core';
import { ExpressSignupDocumentComponent } from './documents/express-signup-document.component';
import { FinishSignupComponent } from './finish-signup.component';
import { ExpressSignupFormComponent } from './form/express-signup-form.component';
import { readSignupLink } from './read-signup-link';
import { ShopExpressSignupComponent } from './shop/shop-express-signup.component';

type ExpressSignupStep = 'signup' | 'terms_and_conditions' | 'shop' | 'finish';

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
  private readonly translateService = inject(TranslateService);
  private readonly content = viewChild.required(IonContent);

  protected readonly link = readSignupLink(inject(ActivatedRoute).snapshot, inject(UtilitiesService));
  protected readonly center = load({
    params: () => this.link?.idApplication,
    ask: (idApplication) => this.applicationService.getAppBasicData(idApplication),
  });
  protected readonly currentStep = signal<ExpressSignupStep>('signup');
  /** In whole years; 0 when it isn't known. Some memberships depend on it. */
  protected readonly userAge = signal(0);
  protected readonly hasOffers = computed(() => {
    const { items = [], memberships = [], tickets = [], vouchers = [] } = this.link ?? {};
    const sellsItems = this.center.value()?.modules.some(({ id }) => id === AppModule.POS);
    return [...(sellsItems ? items : []), ...memberships, ...tickets, ...vouchers].length > 0;
  });

  constructor() {
    if (!this.link) inject(RoutingService).goToErrorView();
    entryPointSession.refused.pipe(takeUntilDestroyed()).subscribe(() => void this.startAgain());
  }

  protected showDocuments(userAge: number): void {
    this.userAge.set(userAge);
    this.show('terms_and_conditions');
  }

  protected show(step: ExpressSignupStep): void {
    this.currentStep.set(step);
    this.scrollToTop();
  }

  protected scrollToTop(): void {
    void this.content().scrollToTop();
  }

  /** The account is there, but its first session has run out. */
  private async startAgain(): Promise<void> {
    this.show('signup');
    await this.dialogService.showErrorMessage(this.translateService.instant('sign_up_session_over'));
  }
}
