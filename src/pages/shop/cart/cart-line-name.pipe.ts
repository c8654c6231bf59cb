import { inject, Pipe, type PipeTransform } from '@angular/core';
import { type CartItem, CartItemType } from '@app/models/shop/cart-item';
import { TranslateService } from '@ngx-translate/core';

/** The name of a credit top-up is only an amount. */
@Pipe({ name: 'cartLineName', pure: false })
export class CartLineNamePipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform({ name, type }: CartItem): string {
    return type === CartItemType.CREDIT ? `${this.translateService.instant('credit')}: ${name}` : name;
  }
}
