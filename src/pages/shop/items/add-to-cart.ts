import { inject } from '@angular/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import type { CartItem } from '@app/models/shop/cart-item';
import { PosService } from '@app/services/shop/pos.service';

/** For a page with one thing to buy, which ends with it: puts a line into the cart, once however often it is tapped. */
export function addToCartAndLeave(): (line: CartItem) => void {
  const posService = inject(PosService);
  const routingService = inject(RoutingService);
  let isAdded = false;
  return (line) => {
    if (isAdded) return;
    isAdded = true;
    posService.addItemToCart(line);
    routingService.goToPos(true, true);
  };
}
