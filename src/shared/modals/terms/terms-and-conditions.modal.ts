import { type AfterViewInit, Component, type ElementRef, inject, input, viewChild } from '@angular/core';
import { action } from '@app/core/actions/action';
import { ChangeService } from '@app/core/loading/change.service';
import { DONE, type UseCaseResult } from '@app/models/common/use-case-result';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomColorButtonComponent } from '../../components/buttons/custom-color-button.component';
import { GetHtmlPipe } from '../../pipes/texts/get-html.pipe';

/** Terms that must be accepted to go on. Closed in any other way they are not accepted. */
@Component({
  selector: 'terms-and-conditions-modal',
  imports: [CustomColorButtonComponent, GetHtmlPipe, IonContent, IonFooter, IonHeader, TranslatePipe],
  templateUrl: './terms-and-conditions.modal.html',
  styleUrl: './terms-and-conditions.modal.css',
})
export class TermsAndConditionsModal implements AfterViewInit {
  readonly htmlTerms = input('');
  readonly acceptText = input('');
  /** Tells the server that they are accepted. What gets no answer can be sent again. */
  readonly send = input<() => Promise<UseCaseResult>>(async () => DONE);

  private readonly terms = viewChild.required<ElementRef<HTMLElement>>('terms');

  private readonly changeService = inject(ChangeService);
  protected readonly modalElement = inject(IonModalToken);

  protected readonly accept = action(async () => {
    if (this.changeService.tell(await this.send()())) await this.modalElement.dismiss('accept');
  });

  ngAfterViewInit(): void {
    const { nativeElement } = this.terms();
    nativeElement.querySelector('.corvix-signature-box')?.remove();
    for (const child of nativeElement.children) {
      Object.assign((child as HTMLElement).style, { width: '100%', wordBreak: 'break-word' });
    }
  }
}
