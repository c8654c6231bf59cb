import { Service } from '@angular/core';
import { readFlag, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { PosItem } from './pos-item';

@Service()
export class PosBuilder {
  buildPOSItem(item: Reply): PosItem {
    return new PosItem(
      readNumber(item['id']),
      readNumber(item['id_category']) || null,
      readText(item['name']),
      readText(item['img']),
      readNumber(item['price']),
      item['stock'] === null || item['stock'] === undefined ? null : readNumber(item['stock']),
      readText(item['description']),
      readFlag(item['online_featured']),
      readFlag(item['self_pickup']),
    );
  }
}
