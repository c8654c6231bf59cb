import { inject, Service, untracked } from '@angular/core';
import { ResponseStatus } from '@app/models/common/enumerations';
import type { UseCaseResult } from '@app/models/common/use-case-result';
import { filter, fromEvent, type ObservableInput, Subject, take, takeUntil } from 'rxjs';
import { LoaderService } from '../feedback/loader.service';
import { whileLoading } from '../feedback/with-loader';
import { RoutingService } from '../navigation/routing.service';
import { SessionRecords } from '../session/session-records.service';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKey } from '../storage/storage-key';
import { ChangeService } from './change.service';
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
  /** Another tab was faster: the payment page must close. */
  closing: Promise<void>;
  /** The payment page says that the money came. It may stay open after that. */
  end: () => void;
}

/** By centre, member and kind: what the member had before the first try whose end isn't known, and when the last such try began. */
type Tries = Record<string, { had: Id[]; at: number }>;

/** No money takes longer. */
const LONGEST_PAYMENT = 7 * 24 * 3_600_000;

/** Remembers that something new was begun whose end isn't known, so that the member can read what came of it. */
@Service()
export class UnfinishedService {
  private readonly changeService = inject(ChangeService);
  private readonly loaderService = inject(LoaderService);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly routingService = inject(RoutingService);
  private readonly sessionRecords = inject(SessionRecords);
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
    const now = open ? await glance(list) : [];
    const came = now && now.filter(({ id }) => !open?.had.includes(id));
    if (came?.length) onNews?.(came);
    return came;
  }

  /**
   * `send` sends the request or opens the payment page. Without an answer `found` tells by what has come since how it ended; null: it
   * was not done.
   */
  async make<Own extends { id: Id }, Result extends UseCaseResult>(
    { kind, list }: NewThing<Own>,
    send: (attempt: Try) => Promise<Result>,
    found: (came: Own[]) => Result | null,
  ): Promise<Result | UseCaseResult> {
    const key = this.keyOf(kind);
    const before = await whileLoading(this.loaderService, () => glance(list));
    // Who has just signed up had nothing.
    const had = before?.map(({ id }) => id) ?? (this.routingService.routeIsAnEntryPoint() ? [] : undefined);
    const earlier = this.readAll()[key];
    // Nobody is kept from buying because a list doesn't load.
    if (had) this.write(key, { had: earlier?.had ?? had, at: Date.now() });
    const ended = new Subject<void>();
    const end = () => {
      ended.next();
      this.write(key, null);
    };
    const result = await this.changeService.run<Own[]>({
      request: () => send({ had, closing: this.endElsewhere(key, ended), end }),
      look: list,
      found: (now) => found(had ? now.filter(({ id }) => !had.includes(id)) : []),
      unclear: had && 'since_last_try.unclear',
    });
    ended.next();
    const isRefused = result.success === ResponseStatus.API_ERROR && !result.isOpen;
    // What is refused now may be so because an earlier try came through.
    if (result.success === ResponseStatus.SUCCESS || (isRefused && !earlier)) end();
    // Who shows what has come looks again.
    const open = this.readAll()[key];
    if (open) this.write(key, { ...open, at: Date.now() });
    return result;
  }

  /** Resolves when it is bought in another tab. */
  private endElsewhere(key: string, ended: Subject<void>): Promise<void> {
    const isStored = Boolean(this.readAll()[key]);
    return new Promise((resolve) => {
      fromEvent<StorageEvent>(window, 'storage')
        .pipe(
          filter((event) => isStored && event.key === StorageKey.UNFINISHED && !this.readAll()[key]),
          take(1),
          takeUntil(ended),
        )
        .subscribe(() => resolve());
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

  private write(key: string, open: Tries[string] | null): void {
    const { [key]: _, ...others } = this.readAll();
    const tries = open ? { ...others, [key]: open } : others;
    this.localStorageService.setStringifyStorageData(StorageKey.UNFINISHED, tries);
    const stored = this.localStorageService.getParsedStorageData(StorageKey.UNFINISHED);
    this.unstored = JSON.stringify(stored) === JSON.stringify(tries) ? null : tries;
  }
}
