/*
 * Turns one product of a server reply into a PosItem, reading each field by its kind.
 */
import { Service } from '@angular/core';
import { readFlag, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { PosItem } from './pos-item';

@Service()
export class PosBuilder {
  buildPOSItem(item: Reply): PosItem {
    // A category read as 0 becomes null, while a stock of 0 stays 0, because only null or
    // undefined means unlimited stock.
    return PosItem.of({
      id: readNumber(item['id']),
      idCategory: readNumber(item['id_category']) || null,
      name: readText(item['name']),
      img: readText(item['img']),
      price: readNumber(item['price']),
      stock: item['stock'] === null || item['stock'] === undefined ? null : readNumber(item['stock']),
      description: readText(item['description']),
      onlineHighlighted: readFlag(item['online_featured']),
      selfPickUp: readFlag(item['self_pickup']),
    });
  }
}
