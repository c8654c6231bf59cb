/*
 * Fetches the member's training records and keeps a few slow-changing lists in local storage.
 * Requests run through the private `ask`, which calls the server as the member and hands the data
 * to a function of the caller; there RecordBuilder makes the records and the order is set. The
 * stored lists are looked up before asking and written inside that function, so a failed answer
 * stores nothing. The two Subjects hold no value: a page hears of a change just while it is
 * subscribed.
 */
import { inject, Injector, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import type { ApiParams } from '@app/core/api/request-encoding';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKey } from '@app/core/storage/storage-key';
import { SortService } from '@app/core/time/sort.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { readList, readText } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { withData } from '@app/models/common/reply-data';
import type { BodyMeasure, BodyResult } from '@app/models/records/body-measure';
import type {
  Exercise,
  ExerciseCategory,
  ExerciseResult,
  ExerciseResultParams,
  ExerciseWithResults,
  SelectedMetricAndResultUnit,
} from '@app/models/records/exercise';
import type { BenchmarkCategory, BenchmarkResult, CustomBenchmark } from '@app/models/records/record-benchmark';
import type { ResultFormat } from '@app/models/wod/benchmark';
import { defer, forkJoin, map, type Observable, of, Subject } from 'rxjs';
import { RecordBuilder } from './record.builder';

/**
 * Sent as the limit of getAllExerciseResults. The server applies it; nothing is cut off here if
 * more comes back.
 */
const LATEST_RESULTS = 5;

/** The names of what each kind of record holds, joined for the hub. */
export interface RecordItemNames {
  /**
   * One text such as 'Squat, Row'. It is '' both when the list is empty and when no answer came,
   * so the two cannot be told apart here.
   */
  exerciseNames: string;
  benchmarkCategoryNames: string;
  bodyNames: string;
}

/** What the member has reached in training. Lists are null without an answer. */
@Service()
export class RecordsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly cacheBuilder = inject(CacheBuilder);
  private readonly injector = inject(Injector);
  private readonly localStorageService = inject(LocalStorageService);
  private readonly recordBuilder = inject(RecordBuilder);
  private readonly sortService = inject(SortService);

  /** Tells the page of an exercise which results to show, after one was saved or deleted. */
  readonly changeExerciseViewSelectedMetricAndResultUnit = new Subject<SelectedMetricAndResultUnit>();
  /** The same for the page of a body measure, with the result's unit. */
  readonly changeBodyViewSelectedResultUnit = new Subject<number>();

  getExercises(): Observable<Exercise[] | null> {
    // Building comes before sorting, because the counts may arrive as text and are compared as
    // numbers.
    return this.ask(this.apiRoutes.getExercisesUrl(), {}, ({ exercises }) =>
      this.recordBuilder.sortRecords(this.recordBuilder.buildExercises(exercises)),
    );
  }

  /** The newest first. */
  getExerciseResults(idExercise: number): Observable<ExerciseResult[] | null> {
    // The results lie under personal_records and are built one by one. Sorting follows, on the
    // date field of the finished objects.
    return this.ask(this.apiRoutes.getUserPersonalRecordsByExerciseUrl(), { id_exercise: idExercise }, (data) =>
      this.sortService.sortByDescendingDate(
        readList(data['personal_records']).map((result) => this.recordBuilder.buildExerciseResult(result)),
      ),
    );
  }

  getBenchmarkCategories(): Observable<BenchmarkCategory[] | null> {
    return this.ask(this.apiRoutes.getBenchmarkCategoriesUrl(), {}, (data) => {
      const categories = this.recordBuilder.buildBenchmarkCategories(data['benchmark_categories']);
      // Sorts inside each category in place, so the return value can be dropped. Benchmarks go by
      // their number of results, the categories around them by name.
      for (const { benchmarks } of categories) this.recordBuilder.sortRecords(benchmarks);
      return this.sortService.sortByName(categories);
    });
  }

  /** The newest first. */
  getBenchmarkResults(idBenchmark: number, format: ResultFormat): Observable<BenchmarkResult[] | null> {
    // A function of the ids, which callAsMember supplies, so this class need not look up who is
    // signed in. The benchmark's id comes after the spread and would win over a field of the same
    // name.
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_benchmark: idBenchmark });
    // The format must be the one of this benchmark. The wrong one would change the type of the
    // result, as '95' stays text under TEXT and becomes 95 otherwise.
    return this.ask(this.apiRoutes.getBenchmarkResultsUrl(), params, (data) =>
      this.sortService.sortByDescendingDate(this.recordBuilder.buildBenchmarkResults(data['benchmark_results'], format)),
    );
  }

  /** Those of the centre's workouts, the newest first. */
  getCustomBenchmarks(): Observable<CustomBenchmark[] | null> {
    // A custom benchmark is built with a count of 0, so sortRecords would order these by name
    // alone; the date gives the order instead.
    return this.ask(this.apiRoutes.getCustomBenchmarksUrl(), {}, ({ benchmarks }) =>
      this.sortService.sortByDescendingDate(
        readList(benchmarks).map((benchmark) => this.recordBuilder.buildCustomBenchmark(benchmark)),
      ),
    );
  }

  getBodyMeasures(): Observable<BodyMeasure[] | null> {
    // Equal counts are ordered by the translated name, so the order can differ between languages.
    return this.ask(this.apiRoutes.getBodyMeasuresUrl(), {}, (data) =>
      this.recordBuilder.sortRecords(this.recordBuilder.buildBodyMeasures(data['body_measures'])),
    );
  }

  /** The newest first. */
  getBodyResults(idBodyMeasure: number): Observable<BodyResult[] | null> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), id_body_measure: idBodyMeasure });
    return this.ask(this.apiRoutes.getBodyResultsUrl(), params, (data) =>
      this.sortService.sortByDescendingDate(this.recordBuilder.buildBodyResults(data['body_results'])),
    );
  }

  /** Kept for a day. */
  getExerciseCategories(): Observable<ExerciseCategory[] | null> {
    // The storage is read at each subscription and not when the method is called, so a later
    // subscriber can get what an earlier one has stored.
    return defer(() => {
      const stored = this.localStorageService.getParsedStorageData(StorageKey.EXERCISE_CATEGORIES, true);
      // What was stored is rebuilt before use, and undefined leads on to the request.
      const cached = this.cacheBuilder.buildExerciseCategories(stored) as ExerciseCategory[] | undefined;
      if (cached) return of(cached);
      return this.ask(this.apiRoutes.getExerciseCategoriesUrl(), {}, (data) => {
        const categories = readList(data['categories'])
          .map(({ id, name }) => ({ id: readText(id), category: readText(name) }))
          .sort((one, other) => one.category.localeCompare(other.category));
        // Stored after the sort, so the list has the same order whether it comes from the server
        // or from storage.
        this.localStorageService.setStringifyStorageData(StorageKey.EXERCISE_CATEGORIES, categories);
        return categories;
      });
    });
  }

  /** The exercises of the latest results. */
  getAllExerciseResults(): Observable<ExerciseWithResults[] | null> {
    // The address needs the user's id as well, so both address and parameters are functions of the
    // ids. Without the last argument `ask` would send a POST.
    return this.ask(
      ({ idUser }) => this.apiRoutes.getAllUserExerciseRecordsUrl(idUser),
      (ids) => ({ ...asAuthor(ids), limit: LATEST_RESULTS }),
      ({ exercises }) => readList(exercises).map((exercise) => this.recordBuilder.buildExerciseWithResults(exercise)),
      ApiMethod.GET,
    );
  }

  /** Without an answer there are no names. */
  getRecordItemNames(): Observable<RecordItemNames> {
    // forkJoin waits until all three have completed and needs a value from each. As getNames gives
    // '' in place of null, one failed request leaves the other names intact: 'Squat, Row' still
    // arrives when the categories fail.
    return forkJoin({
      exerciseNames: this.getNames(StorageKey.EXERCISE_NAMES, this.apiRoutes.getExercisesUrl(), 'exercises'),
      benchmarkCategoryNames: this.getNames(
        StorageKey.BENCHMARK_CATEGORY_NAMES,
        this.apiRoutes.getBenchmarkCategoriesUrl(),
        'benchmark_categories',
      ),
      bodyNames: this.getNames(StorageKey.BODY_MEASURES_NAMES, this.apiRoutes.getBodyMeasuresUrl(), 'body_measures'),
    });
  }

  /** Kept for a day. */
  private getNames(key: StorageKey, url: string, list: string): Observable<string> {
    // Asks the same addresses as the full lists but keeps just the names, joined into one text
    // under the given key.
    return defer(() => {
      const cached = this.localStorageService.getParsedStorageData<string>(key, true);
      // An empty text is falsy, so a stored '' leads to a new request, while 'Squat, Row' is used
      // as it is.
      if (cached) return of(cached);
      // The change from null to '' happens after `ask`, outside the function that stores, so a
      // missing answer is not written down as an empty list of names.
      return this.ask(url, {}, (data) => {
        const names = readList(data[list])
          .map(({ name }) => readText(name))
          .join(', ');
        this.localStorageService.setStringifyStorageData(key, names);
        return names;
      }).pipe(map((names) => names ?? ''));
    });
  }

  /** Celebrates a result that beats the member's best. */
  async openExercisePRModal(resultParams: ExerciseResultParams, exercise: Pick<Exercise, 'name' | 'units'>): Promise<void> {
    // The modal's code is loaded when it is first needed, both modules at the same time. The names
    // on the left follow the order of the imports.
    const [{ ModalController }, { PrModal }] = await Promise.all([
      import('@app/core/overlays/modal-controller'),
      import('@app/pages/records/celebration/pr.modal'),
    ]);
    // Taken from the kept injector because `inject` cannot be called after an await, when the
    // injection context is gone.
    const modal = await this.injector
      .get(ModalController)
      .create({ component: PrModal, componentProps: { resultParams, exercise }, titleKey: 'new_record' });
    await modal.present();
  }

  /**
   * Address and parameters can be plain values or functions of the member's ids. `read` gets the
   * data of a successful reply and may store it, as two callers do; a refusal such as status 400
   * comes out as null without it. A new `read` can therefore count on having data, but not on the
   * fields within it.
   */
  private ask<T>(
    url: string | ((ids: MyIds) => string),
    params: ApiParams | ((ids: MyIds) => ApiParams),
    read: (data: Reply) => T,
    method = ApiMethod.POST,
  ): Observable<T | null> {
    return this.authService.callAsMember(url, params, method).pipe(map(withData(read)));
  }
}
