import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoaderService } from '@app/core/feedback/loader.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { withLoader } from '@app/core/feedback/with-loader';
import { readNumber } from '@app/models/common/read';
import { replyData } from '@app/models/common/reply-data';
import { replyError } from '@app/models/common/reply-error';
import type { AppliedDiscount } from '@app/models/payment/applied-discount';
import { map, type Observable } from 'rxjs';

const NOT_CHECKED = 3;

/** The codes that make a booking cheaper. */
@Service()
export class DiscountsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly toasterService = inject(ToasterService);

  /** Null when the code doesn't hold or could not be checked: the member has been told. */
  checkDiscountCode(code: string): Observable<AppliedDiscount | null> {
    const request = this.authService.callAsMember(this.apiRoutes.checkDiscountCodeUrl(), { code });
    return withLoader(this.loaderService, request).pipe(
      map((reply) => {
        const data = replyData(reply);
        if (data) {
          const percentageDiscount = readNumber(data['discount']?.percentage_discount);
          return { id: readNumber(data['id_discount_code']), percentageDiscount };
        }
        this.toasterService.showErrorMessage(`error.discount.${reply ? replyError(reply) : NOT_CHECKED}`);
        return null;
      }),
    );
  }

  /** The code that the member typed, or the empty text. */
  async getInsertDiscountDialog(): Promise<string> {
    const dialog = () => import('@app/shared/dialogs/discount.dialog').then(({ DiscountDialog }) => DiscountDialog);
    return (await this.dialogService.open<string>(dialog)) ?? '';
  }
}
