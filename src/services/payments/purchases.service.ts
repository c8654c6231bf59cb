import { effect, inject, Injector, Service, untracked } from '@angular/core';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import type { Load } from '@app/core/loading/load';
import { RoutingService } from '@app/core/navigation/routing.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { sessionIdentity } from '@app/core/storage/session-identity';
import type { StorageKey } from '@app/core/storage/storage-key';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NO_ANSWER, type UseCaseResult } from '@app/models/common/use-case-result';
import { TranslateService } from '@ngx-translate/core';
import { PaymentsService } from './payments.service';

const { API_ERROR, PROCESS_CANCELLED, SUCCESS } = ResponseStatus;
const DAY = 24 * 3_600_000;

/** What was bought so far, to tell a new purchase by. */
export interface Purchases {
  known: readonly string[];
  /** Proves that the unfinished purchase was paid; null: it wasn't. */
  proof: PurchaseProof | null;
}

export interface PurchaseProof {
  id: string;
  /** Asks the member whether it belongs to this purchase, when that can't be told otherwise. */
  question?: string;
}

/** Its payment page was opened, and its end is not known. */
export interface UnfinishedPurchase<What> {
  idUser: number;
  what: What;
  /** What had been bought before. */
  known: readonly string[];
  at: number;
}

export interface Purchase<What> {
  /** Where it is stored until its end is known. */
  key: StorageKey;
  what: What;
  /** Runs once, when it is paid. */
  onPaid: (what: What) => void;
}

export interface PurchaseResult<What> extends UseCaseResult {
  /** What was paid: that of an earlier payment, when only now its end is known. */
  what: What;
}

/**
 * Buys something new online, never twice: a purchase is stored until it is known to be paid, or something else is bought. The bank
 * may take its time, and the device may end the app while the member approves the payment in another one.
 */
@Service()
export class PurchasesService {
  private readonly dialogService = inject(DialogService);
  private readonly injector = inject(Injector);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly paymentsService = inject(PaymentsService);
  private readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);

  /** Those whose payment page is open in this tab: another one may have finished or replaced what is stored. */
  private readonly open = new Map<StorageKey, UnfinishedPurchase<unknown>>();

  /** What a load of `Purchases` looks for. */
  getUnfinished<What>(key: StorageKey): UnfinishedPurchase<What> | null {
    return (this.open.get(key) as UnfinishedPurchase<What> | undefined) ?? this.read(key);
  }

  /** Looks whether an unfinished purchase has been paid since. Null: it hasn't, and this one can be paid. */
  async findEarlier<What>(
    purchases: Load<Purchases>,
    { key, what, onPaid }: Purchase<What>,
  ): Promise<PurchaseResult<What> | null> {
    const earlier = this.read<What>(key);
    if (!earlier || (!isSame(earlier.what, what) && Date.now() - earlier.at > DAY)) return null;
    const result = await this.look(purchases, key, async () => NO_ANSWER);
    if (result.success === PROCESS_CANCELLED) return null;
    if (result.success === SUCCESS) {
      this.remove(key);
      this.paymentsService.reloadMember();
      onPaid(earlier.what);
    }
    return { ...result, what: earlier.what };
  }

  /** Call `findEarlier` first. Nothing is told about a payment page that was closed unpaid. */
  async pay<What>(purchases: Load<Purchases>, url: string, { key, what, onPaid }: Purchase<What>): Promise<PurchaseResult<What>> {
    const earlier = this.read<What>(key);
    const purchase =
      earlier && isSame(earlier.what, what)
        ? earlier
        : { idUser: this.loggedSessionService.getMyIds().idUser, what, known: purchases.value()!.known, at: Date.now() };
    this.write(key, purchase);
    this.open.set(key, purchase);

    const session = sessionIdentity.current;
    let isPaid = false;
    // The payment page may send its message more than once, and stays open after it.
    const finish = () => {
      if (isPaid || session !== sessionIdentity.current) return;
      isPaid = true;
      watch.destroy();
      this.remove(key);
      onPaid(what);
    };
    // The storage may be full.
    const isStored = this.read(key) !== null;
    let isPaidElsewhere = false;
    let close!: () => void;
    const closing = new Promise<void>((resolve) => (close = resolve));
    const watch = effect(
      () => {
        LocalStorageService.follow(key);
        const isGone = isStored && untracked(() => this.read(key)) === null;
        // A tab that signs the member out removes it too.
        if (!isGone || sessionIdentity.isTakenOver()) return;
        isPaidElsewhere = true;
        close();
      },
      { injector: this.injector },
    );
    try {
      const result = await this.look(purchases, key, async () => {
        await this.paymentsService.payOnline(url, null, finish, closing);
        return isPaid ? { success: SUCCESS } : NO_ANSWER;
      });
      if (isPaidElsewhere) {
        this.toasterService.showInfoMessage('paid_in_other_tab');
      } else if (result.success === SUCCESS && !isPaid) {
        finish();
        this.paymentsService.reloadMember();
      }
      return { ...result, what };
    } finally {
      watch.destroy();
      this.open.delete(key);
    }
  }

  private async look(purchases: Load<Purchases>, key: StorageKey, run: () => Promise<UseCaseResult>): Promise<UseCaseResult> {
    let proof: PurchaseProof | null = null;
    const result = await purchases.change(run, (now) => {
      proof = now.proof;
      return { success: proof ? SUCCESS : PROCESS_CANCELLED };
    });
    // Only who has left the page meanwhile is told so here.
    if (result.success === API_ERROR && result.message) this.toasterService.showInfoMessage(result.message);
    const { id, question } = (proof as PurchaseProof | null) ?? {};
    if (!id || !question || (await this.dialogService.showConfirmationYesNoMessage(question))) return result;
    const purchase = this.getUnfinished(key);
    if (purchase) this.write(key, { ...purchase, known: [...purchase.known, id] });
    return { success: PROCESS_CANCELLED };
  }

  /** On a public page somebody else buys than the member of this device: that purchase belongs to the tab. */
  private read<What>(key: StorageKey): UnfinishedPurchase<What> | null {
    const stored = this.routingService.routeIsAnEntryPoint()
      ? (JSON.parse(sessionStorage.getItem(key) ?? 'null') as UnfinishedPurchase<What> | null)
      : this.localStorageService.getParsedStorageData<UnfinishedPurchase<What>>(key);
    return stored?.known && stored.idUser === this.loggedSessionService.getMyIds().idUser ? stored : null;
  }

  private write(key: StorageKey, purchase: UnfinishedPurchase<unknown>): void {
    if (this.routingService.routeIsAnEntryPoint()) sessionStorage.setItem(key, JSON.stringify(purchase));
    else this.localStorageService.setStringifyStorageData(key, purchase);
  }

  private remove(key: StorageKey): void {
    if (this.routingService.routeIsAnEntryPoint()) sessionStorage.removeItem(key);
    else this.localStorageService.removeStorageData(key);
  }
}

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);
