import { inject, Service } from '@angular/core';
import type { CustomField } from '@app/models/forms/custom-field';
import { ModalService } from '@app/shared/modals/modal.service';
import { TranslateService } from '@ngx-translate/core';

/** What a member agrees to and fills in before any booking: the special terms, then the centre's own form. */
@Service()
export class BookingAgreementService {
  private readonly modalService = inject(ModalService);
  private readonly translateService = inject(TranslateService);

  /** The values of the form, none without one. Null: the member has turned back. */
  async ask(termsHtml: string, formFields: CustomField[]): Promise<Record<string, unknown> | null> {
    if (termsHtml && !(await this.modalService.createTermsModal(termsHtml, this.translateService.instant('accept')))) return null;
    if (!formFields.length) return {};
    const values = await this.modalService.openBookingFormModal(formFields);
    return Object.keys(values).length ? values : null;
  }
}
