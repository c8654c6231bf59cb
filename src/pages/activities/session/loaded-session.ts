import type { Load } from '@app/core/loading/load';
import type { PaymentOption } from '@app/models/payment/payment-option';
import type { Wod } from '@app/models/wod/wod';
import type { WodDetails } from '@app/models/wod/wod-details';
import type { UserSession } from '@app/services/activities/sessions.service';

/** False: there is no such session any more. */
export type SessionLoad = Load<LoadedSession | false>;

/** A session as the member stands to it, and what was true when the answer came. */
export interface LoadedSession<Kind extends UserSession = UserSession> {
  session: Kind;
  /** On the centre's clock. */
  now: Date;
  /** What the member can pay now; without any there is nothing to pay, or no way to. */
  payable: PaymentOption[];
  /** What is trained; null without a plan, or when it did not come. */
  wod: Wod | null;
  /** What everybody reached in it; the same way null. */
  whiteboard: WodDetails | null;
  /** One of its doors can still be opened by the member. */
  opensDoors: boolean;
}
