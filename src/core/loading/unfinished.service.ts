import { inject, Service, untracked } from '@angular/core';
import { ResponseStatus } from '@app/models/common/enumerations';
import { NOT_DONE, type Sent, TOLD, type UseCaseResult } from '@app/models/common/use-case-result';
import { TranslateService } from '@ngx-translate/core';
import type { ObservableInput } from 'rxjs';
import { LONGEST_WAIT } from '../api/api.service';
import { DialogService } from '../feedback/dialog.service';
import { LoaderService } from '../feedback/loader.service';
import { whileLoading } from '../feedback/with-loader';
import { RoutingService } from '../navigation/routing.service';
import { SessionRecords } from '../session/session-records.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { ChangeService, currentSession } from './change.service';
import { glance } from './changes';

type Id = number | string;

/** Something new that costs, and that the server would sell or book twice. */
export interface NewThing<Own extends { id: Id } = { id: Id }> {
  kind: 'membership' | 'pack' | 'sale';
  /** All that the member has of this kind; null: no answer. */
  list: () => ObservableInput<Own[] | null>;
  /** Names one of them in the server's own words. */
  describe(one: Own): string;
  /** Runs before the member reads what came. */
  onNews?(came: Own[]): void;
}

export interface Try {
  /** The ids of what the member had before; undefined: no answer. */
  had?: Id[];
  /** The member has gone to another page meanwhile, where no payment page opens unasked. */
  isLeft: boolean;
  /** Another tab was faster: the payment page must close. */
  closing: Promise<void>;
  /** The payment page says that the money came. It may stay open after that. */
  end: () => void;
}

/**
 * By centre, member and kind: what the member had before the first try whose end isn't known, and when the last such try began.
 * `had` is undefined when nobody could say.
 */
type Tries = Record<string, { had?: Id[]; at: number }>;

/** No money takes longer. */
export const LONGEST_PAYMENT = 7 * 24 * 3_600_000;

/** Remembers that something new was begun whose end isn't known, so that the member can read what came of it. */
@Service()
export class UnfinishedService {
  private readonly changeService = inject(ChangeService);
  private readonly dialogService = inject(DialogService);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionRecords = inject(SessionRecords);
  private readonly translateService = inject(TranslateService);
  /** When the storage is full. */
  private unstored: Tries | null = null;

  /** When the last try began whose end isn't known. A signal, also for what other tabs do. */
  openSince(kind: string): number | undefined {
    LocalStorageService.follow(StorageKey.UNFINISHED);
    return untracked(() => this.readAll()[this.keyOf(kind)]?.at);
  }

  /** What the member got since the first of these tries; null: no answer. */
  async findNews<Own extends { id: Id }>({ kind, list, onNews }: NewThing<Own>): Promise<Own[] | null> {
    const open = this.readAll()[this.keyOf(kind)];
    if (!open) return [];
    const now = open.had ? await glance(list) : null;
    const came = now && now.filter(({ id }) => !open.had?.includes(id));
    if (came?.length) onNews?.(came);
    return came;
  }

  /**
   * `send` sends the request or opens the payment page. Without an answer `found` tells by what has come since how it ended; null: it
   * was not done. `pick` gives what of it this try has bought: an earlier one may bring more meanwhile.
   */
  async make<Own extends { id: Id }, Result extends UseCaseResult>(
    { kind, list }: NewThing<Own>,
    send: (attempt: Try) => Promise<Sent<Result>>,
    found: (came: Own[]) => Result | null,
    pick: (came: Own[]) => Own[],
  ): Promise<Result | UseCaseResult> {
    const [key, session, page] = [this.keyOf(kind), currentSession(), this.dialogService.pageInSight()];
    // Asked twice: without an answer nobody could say later what came of it.
    const before = await whileLoading(this.loaderService, async () => (await glance(list, LONGEST_WAIT)) ?? glance(list));
    if (currentSession() !== session) return { success: ResponseStatus.PROCESS_CANCELLED };
    if (!before && this.routingService.isInMaintenance()) return TOLD;
    // Who has just signed up had nothing.
    const had = idsOf(before) ?? (this.routingService.routeIsAnEntryPoint() ? [] : undefined);
    const [earlier, at] = [this.readAll()[key], Date.now()];
    this.write(key, { had: earlier?.had ?? had, at });
    /** The other tries whose end isn't known. One may have been made in another tab meanwhile. */
    const others = () => {
      const now = this.readAll()[key];
      return now?.at === at ? earlier : now;
    };

    const isLeft = page !== this.dialogService.pageInSight();
    const otherTabs = new AbortController();
    let ended: Promise<void> | undefined;
    const end = () => {
      otherTabs.abort();
      return (ended ??= this.forget(key, others, () => this.known(list, had, pick)));
    };
    const outcome = await this.changeService.run<Own[]>({
      request: () => send({ had, isLeft, closing: this.boughtElsewhere(key, otherTabs.signal), end }),
      look: list,
      found: (now) => (had ? found(now.filter(({ id }) => !had.includes(id))) : NOT_DONE),
      unclear: had && 'since_last_try.unclear',
    });
    // Nobody is kept from buying because a list doesn't load; but then nobody can say what has come.
    const result = !had && outcome.canRetry && !outcome.isTold ? await this.sayThatNobodyKnows() : outcome;
    otherTabs.abort();
    if (result.success === ResponseStatus.SUCCESS) await end();
    // What is refused now may be so because an earlier try came through.
    else if (result.success === ResponseStatus.API_ERROR && !result.canRetry) this.write(key, others());
    // Who shows what has come looks again.
    else this.write(key, { had: this.readAll()[key]?.had ?? had, at: Date.now() });
    return result;
  }

  private async sayThatNobodyKnows(): Promise<UseCaseResult> {
    const text = ['change_not_checked', 'change_unclear'].map((key) => this.translateService.instant(key)).join(' ');
    await this.dialogService.showMessage(text, 'no_answer');
    return { ...NOT_DONE, isTold: true };
  }

  /** The member knows that this one is bought. Only what other tries still bring is news. */
  private async forget(
    key: string,
    others: () => Tries[string] | undefined,
    known: () => Promise<Id[] | undefined>,
  ): Promise<void> {
    const had = others() && (await known());
    const open = others();
    this.write(key, open && { ...open, had });
  }

  /** What the member had, and what they have just bought. Money of an earlier try may have come while they did. */
  private async known<Own extends { id: Id }>(
    list: NewThing<Own>['list'],
    had: Id[] | undefined,
    pick: (came: Own[]) => Own[],
  ): Promise<Id[] | undefined> {
    const now = await glance(list);
    const came = (now ?? []).filter(({ id }) => had && !had.includes(id));
    const bought = pick(came);
    // Without a name that fits nobody can say which one it is.
    return idsOf(bought.length ? now!.filter((one) => bought.includes(one) || !came.includes(one)) : now);
  }

  /** Resolves when something of this kind is bought in another tab: nothing else changes what the member had. */
  private boughtElsewhere(key: string, signal: AbortSignal): Promise<void> {
    // Without a note the storage was cleared, and nobody has bought.
    const count = () => (this.readAll()[key] ?? { had: [] }).had?.length ?? Infinity;
    const before = count();
    return new Promise((resolve) => {
      window.addEventListener('storage', () => count() > before && resolve(), { signal });
    });
  }

  private keyOf(kind: string): string {
    const { idApplication, idUser } = this.sessionRecords.getMyIds();
    return `${idApplication}/${idUser}/${kind}`;
  }

  private readAll(): Tries {
    const tries = this.unstored ?? this.localStorageService.getParsedStorageData<Tries>(StorageKey.UNFINISHED) ?? {};
    return Object.fromEntries(Object.entries(tries).filter(([, { at }]) => Date.now() - at < LONGEST_PAYMENT));
  }

  private write(key: string, open: Tries[string] | undefined): void {
    const { [key]: _, ...others } = this.readAll();
    const tries = open ? { ...others, [key]: open } : others;
    this.localStorageService.setStringifyStorageData(StorageKey.UNFINISHED, tries);
    const stored = this.localStorageService.getParsedStorageData(StorageKey.UNFINISHED);
    this.unstored = JSON.stringify(stored) === JSON.stringify(tries) ? null : tries;
  }
}

const idsOf = (things: { id: Id }[] | null): Id[] | undefined => things?.map(({ id }) => id);
