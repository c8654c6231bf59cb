import { inject, Pipe, type PipeTransform } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';

/** What the button does with a thing of the shop: into the cart, or at once where there is none. */
@Pipe({ name: 'buyItemText', pure: false })
export class BuyItemTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(hasCart: boolean): string {
    return this.translateService.instant(hasCart ? 'add_to_cart' : 'buy');
  }
}
