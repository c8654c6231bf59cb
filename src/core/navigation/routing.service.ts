import { inject, Injector, Service } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router, type NavigationExtras } from '@angular/router';
import { AppModule } from '@app/models/center/app-data';
import type { ChatUser } from '@app/models/chats/chat';
import type { DropOutCourseData } from '@app/models/courses/drop-out-course-data';
import type { BodyMeasure, BodyResult } from '@app/models/records/body-measure';
import type { ExerciseDetails, ExerciseResult } from '@app/models/records/exercise';
import type { BenchmarkCategory, BenchmarkResult, RecordBenchmark } from '@app/models/records/record-benchmark';
import type { ModifyUsersData } from '@app/models/resources/modify-users-data';
import type { NewResourceBookingParams } from '@app/models/resources/new-resource-booking-params';
import type { SelectResourceParams } from '@app/models/resources/resource-schedule';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, Subject, filter } from 'rxjs';
import { ToasterService } from '../feedback/toaster.service';
import { isMissingCode } from '../loading/missing-code';
import { errorAgent } from '../monitoring/error-agent';
import { LocalStorageService } from '../storage/local-storage.service';
import { sessionIdentity } from '../storage/session-identity';
import { StorageKey } from '../storage/storage-key';
import { EntryPointRoute, RoutePath } from './route-path';
import { ShortHistoryNavController } from './short-history-nav-controller';
import { leaveSteps, stepReached } from './steps-in-history';
import { isFromHistory, isOfThisSession, noteFirstPage } from './tab-history';

/** False in production builds, which have no gallery. */
declare const ngDevMode: boolean;

/** Tells an open shop page to show its cart. */
export const initCartSectionSubject = new Subject<void>();

/** What pages are opened with: the operations of `RoutingService` send it, `pageState` reads it. No `result` means a new one. */
export interface PageStates {
  [RoutePath.LOGIN]: { reason: 'refused' | undefined };
  '/center/pos': { initOnCartSection: boolean };
  '/user-profile/memberships/details/cancel': { idUserMembership: number };
  '/user-profile/memberships/details': { idUserMembership: number };
  '/user-profile/vouchers/details': { idUserVoucher: number };
  '/user-profile/messages/messages': { idChat: number };
  '/user-profile/messages/users-on-chat': { usersOnChat: ChatUser[]; isChatCreated: boolean };
  '/center/posts/details': { idPost: number };
  '/bookings/select-resource': { selectResourceParams: SelectResourceParams };
  '/bookings/course/list': { idCategory: number | null };
  '/bookings/course/details': { idCourse: number };
  '/bookings/course/manage/drop-out': { dropOutCourseData: DropOutCourseData };
  '/bookings/booking-view/session': { idSession: number };
  '/bookings/booking-view/session/deleted': { idSession: number };
  /** A booking that stands has an id; a new one has the slot that the member chose. */
  '/bookings/booking-view/resource': { idBooking: number | null; newResourceBookingParams: NewResourceBookingParams | null };
  '/bookings/booking-view/resource/modify-users': { modifyUsersData: ModifyUsersData };
  '/bookings/booking-item-details/pack': { idPack: number };
  '/bookings/booking-item-details/pack/booking': { idPack: number };
  '/bookings/booking-view/pack': { idPackBooking: number };
  '/center/pos/pos-item': { idItem: number };
  '/center/pos/buy-ticket': { idTicket: number };
  '/center/pos/buy-membership': { idMembership: number };
  '/center/pos/buy-voucher': { idVoucher: number };
  '/user-profile/wods/details': { wodId: number };
  '/user-profile/wods/details/save-result': { idWod: number };
  '/user-profile/records/exercises/details': { exercise: ExerciseDetails };
  '/user-profile/records/exercises/details/add-or-edit': {
    exercise: ExerciseDetails;
    otherResults: ExerciseResult[];
    result: ExerciseResult | null;
  };
  '/user-profile/records/benchmark-categories/benchmarks': { category: BenchmarkCategory };
  '/user-profile/records/benchmark-categories/benchmarks/details': { benchmark: RecordBenchmark };
  '/user-profile/records/benchmark-categories/benchmarks/details/add-or-edit': {
    details: RecordBenchmark;
    result: BenchmarkResult | null;
  };
  '/user-profile/records/benchmark-categories/custom-benchmarks': { benchmarks: RecordBenchmark[] };
  '/user-profile/records/body-measures/details': { bodyMeasure: BodyMeasure };
  '/user-profile/records/body-measures/details/add-or-edit': { bodyMeasure: BodyMeasure; result: BodyResult | null };
  '/user-profile/documents/document-info': { idDocuments: number[]; isDocumentReadOnly: boolean; isUserDocument: boolean };
  '/error': { title: string | null; subtitle: string | null };
  '/server-maintenance': { isFromLink: boolean };
}

const MAINTENANCE = '/server-maintenance';

type Extras<Path> = Omit<NavigationExtras, 'state'> & { state?: Path extends keyof PageStates ? PageStates[Path] : undefined };

export type StateKey = { [Path in keyof PageStates]: keyof PageStates[Path] }[keyof PageStates];

/** A state that has these keys. */
export type StateWith<Key extends StateKey> = Extract<PageStates[keyof PageStates], Record<Key, unknown>>;

/** Navigates between pages: one method for each page, with its path and the navigation state that it needs. */
@Service()
export class RoutingService {
  private readonly injector = inject(Injector);
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);
  private readonly shortHistory = inject(ShortHistoryNavController);
  private readonly toasterService = inject(ToasterService);

  /** Pages stay in the stack to go back to them. Those of the session before must not be found there. */
  private mustClearStack = false;

  readonly reloadDashboardDataSubject = new Subject<void>();
  readonly reloadNotificationsCenterDataSubject = new Subject<void>();

  constructor() {
    sessionIdentity.ended.pipe(takeUntilDestroyed()).subscribe(() => (this.mustClearStack = true));
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationEnd),
        takeUntilDestroyed(),
      )
      .subscribe(() => noteFirstPage(this.router.currentNavigation()));
  }

  navigate<Path extends string>(path: Path, extras: Extras<Path> = {}, replaceUrl = false, back = false): void {
    if (replaceUrl && stepReached() > 0) {
      void leaveSteps(this.router).then(() => this.navigate(path, extras, replaceUrl, back));
      return;
    }
    if (back) {
      void this.navController.navigateBack(path, { ...extras, replaceUrl });
      return;
    }
    if (this.mustClearStack) this.navController.setDirection('root', true, 'forward');
    this.mustClearStack = false;
    // A page that is open already follows a new state, as when a notification is tapped there.
    const onSameUrlNavigation = extras.state ? 'reload' : 'ignore';
    this.router.navigate([path], { onSameUrlNavigation, ...extras, replaceUrl }).catch((failure: unknown) => {
      // The page exists: `offerReload` says what is the matter.
      if (isMissingCode(failure)) throw failure;
      this.goToRoutingError();
      if (errorAgent.isInstalled()) errorAgent.track(`routingError ${String(failure)}`);
    });
  }

  goToRoutingError(): void {
    this.navController
      .navigateRoot(RoutePath.ERROR_ROUTING, { animationDirection: 'forward' })
      // Without a connection the code of that page cannot be loaded either.
      .catch(() => this.toasterService.showErrorMessage('connection_error'));
  }

  /**
   * Returns the navigation state of the page that is being created. Call it before any `await`. When a required key is missing,
   * it navigates back and the promise never settles.
   */
  checkParams<T extends object>(keys: readonly (keyof T & string)[], optional: true): Promise<T | false>;
  checkParams<T extends object>(keys: readonly (keyof T & string)[], optional?: false): Promise<T>;
  checkParams<T extends object>(keys: readonly (keyof T & string)[], optional = false): Promise<T | false> {
    const state = this.readState<T>(keys);
    if (state) return Promise.resolve(state);
    if (optional) return Promise.resolve(false);
    this.defaultProcessForParamMissingError();
    return new Promise(() => undefined);
  }

  /** The state of the current navigation, if it has these keys. What the browser has kept of another member counts as none. */
  readState<T extends object>(keys: readonly string[]): T | undefined {
    const navigation = this.router.currentNavigation();
    if (isFromHistory(navigation) && !isOfThisSession()) return undefined;
    const state = navigation?.extras.state as T | undefined;
    return state && keys.every((key) => state[key as keyof T] !== undefined) ? state : undefined;
  }

  defaultProcessForParamMissingError(): void {
    this.toasterService.showErrorMessage();
    // The way back may just have led here.
    if (this.router.currentNavigation()?.trigger === 'popstate') this.goToDashboard();
    else void this.goToBackPage();
  }

  async goToBackPage(): Promise<void> {
    if (!(await this.navController.pop()) && !(await this.shortHistory.popFromHistory())) this.goToDashboard();
  }

  /** Checks only the path, not the query parameters. */
  routeIsAnEntryPoint(): boolean {
    const segments = window.location.pathname.split('/');
    // The gallery also opens without a session.
    const isOpenGallery = ngDevMode && segments[1] === 'kit' && !LocalStorageService.holdsSession();
    return isOpenGallery || Object.values(EntryPointRoute).some((segment) => segments.includes(segment));
  }

  goToDashboard(back = false): void {
    if (this.router.url === '/dashboard') this.reloadDashboardDataSubject.next();
    else this.navigate('/dashboard', {}, true, back);
  }

  goToNotificationsCenter(): void {
    if (this.router.url === '/notificationsCenter') this.reloadNotificationsCenterDataSubject.next();
    else this.navigate('/notificationsCenter');
  }

  /** The login page shows the reason, also when it is already open. */
  goToLogin(reason?: 'refused'): void {
    const isOnTheWay = this.router.currentNavigation()?.extractedUrl.toString() === RoutePath.LOGIN;
    if (!reason && (isOnTheWay || this.router.url === RoutePath.LOGIN)) return;
    this.navigate(RoutePath.LOGIN, { state: { reason } }, true);
  }

  /** Starts a new booking. A centre that offers only activities skips the choice of category. */
  async goToSelectActivityOrResourceCategorySchedule(): Promise<void> {
    // These services inject `RoutingService` themselves.
    const { ApplicationService } = await import('../session/application.service');
    const center = await firstValueFrom(this.injector.get(ApplicationService).getApplicationData());
    if (center?.showActivitiesOnSingleCategory && center.hasModule(AppModule.ACTIVITIES)) {
      const [{ ResourcesService }, { PacksService }] = await Promise.all([
        import('@app/services/resources/resources.service'),
        import('@app/services/packs/packs.service'),
      ]);
      const [resources, packs] = await Promise.all([
        this.injector.get(ResourcesService).getResourceCategories(true),
        firstValueFrom(this.injector.get(PacksService).getPackCategories()),
      ]);
      if (resources?.length === 0 && packs?.length === 0) {
        this.goToActivitySessionsOnSingleCategory();
        return;
      }
    }
    this.navigate('/bookings/activity-or-resource-category');
  }

  goToPos(back = false, initOnCartSection = false): void {
    if (initOnCartSection) initCartSectionSubject.next();
    this.navigate('/center/pos', { state: { initOnCartSection } }, false, back);
  }

  goToGuestTicketsDetails(idApplication: number, idGuest: number, signature: string): void {
    this.navigate(`/${idApplication}/guest-tickets-details/${idGuest}`, { queryParams: { signature } });
  }

  goToMyProfile(back = true): void {
    this.navigate('/user-profile', {}, true, back);
  }

  goToCenter(): void {
    this.navigate('/center', {}, true);
  }

  goToPosts(): void {
    this.navigate('/center/posts');
  }

  goToMyVouchers(): void {
    this.navigate('/user-profile/vouchers');
  }

  /** After a purchase it takes the place of the page that sold it. */
  goToMyMemberships(replacesPage = false): void {
    this.navigate('/user-profile/memberships', {}, replacesPage);
  }

  goToMyMessages(back = false): void {
    this.navigate('/user-profile/messages', {}, back, back);
  }

  goToNewChat(): void {
    this.navigate('/user-profile/messages/new-chat');
  }

  goToMyFinance(): void {
    this.navigate('/user-profile/financial');
  }

  goToMyBookings(back = false): void {
    this.navigate('/user-profile/bookings', {}, false, back);
  }

  goToDeleteMyAccount(): void {
    this.navigate('/user-profile/delete-account');
  }

  goToActivitySessionsOnSingleCategory(): void {
    this.navigate('/bookings/activity-categories');
  }

  goToMyWods(): void {
    this.navigate('/user-profile/wods');
  }

  goToWodTimer(): void {
    this.navigate('/user-profile/wod-timer');
  }

  goToMyRecords(): void {
    this.navigate('/user-profile/records');
  }

  goToMyPenalties(): void {
    this.navigate('/user-profile/penalties');
  }

  goToExercises(): void {
    this.navigate('/user-profile/records/exercises');
  }

  goToBenchmarkCategories(): void {
    this.navigate('/user-profile/records/benchmark-categories');
  }

  goToBodyMeasures(): void {
    this.navigate('/user-profile/records/body-measures');
  }

  goToPrivacySettings(): void {
    this.navigate('/user-profile/privacy-settings');
  }

  goToCommunicationSettings(): void {
    this.navigate('/user-profile/communication-settings');
  }

  /** Who came with a link gets back to it afterwards. */
  goToServerMaintenance(): void {
    if (!this.isInMaintenance()) this.navigate(MAINTENANCE, { state: { isFromLink: this.routeIsAnEntryPoint() } });
  }

  /** The maintenance page is open or opening: it alone says why nothing was done. */
  isInMaintenance(): boolean {
    return (this.router.currentNavigation()?.extractedUrl.toString() ?? this.router.url) === MAINTENANCE;
  }

  goToLostConnectionView(): void {
    this.navigate('/lost-connection');
  }

  goToEditMyProfile(): void {
    this.navigate('/user-profile/edit-profile');
  }

  goToSecurity(): void {
    this.navigate('/user-profile/security');
  }

  goToDocuments(): void {
    this.navigate('/user-profile/documents');
  }

  goToForTimeTimer(): void {
    this.navigate('/user-profile/wod-timer/for-time');
  }

  goToAMRAPTimer(): void {
    this.navigate('/user-profile/wod-timer/amrap');
  }

  goToEMOMTimer(): void {
    this.navigate('/user-profile/wod-timer/emom');
  }

  goToTABATATimer(): void {
    this.navigate('/user-profile/wod-timer/tabata');
  }

  /** Without a session there is no page to come back to. */
  goToSelectSocialCenter(): void {
    this.navigate('/select-center', {}, !LocalStorageService.getStorageData(StorageKey.USER_DETAILS));
  }

  goToCancelUserMembership(idUserMembership: number): void {
    this.navigate('/user-profile/memberships/details/cancel', { state: { idUserMembership } });
  }

  goToUserMembershipDetails(idUserMembership: number): void {
    this.navigate('/user-profile/memberships/details', { state: { idUserMembership } });
  }

  goToUserVoucher(idUserVoucher: number): void {
    this.navigate('/user-profile/vouchers/details', { state: { idUserVoucher } });
  }

  /** A new conversation takes the place of the page that has begun it. */
  goToMessage(idChat: number, isNew = false): void {
    this.navigate('/user-profile/messages/messages', { state: { idChat } }, isNew);
  }

  goToUsersOnChat(usersOnChat: ChatUser[], isChatCreated = false): void {
    this.navigate('/user-profile/messages/users-on-chat', { state: { usersOnChat, isChatCreated } });
  }

  goToPostDetails(idPost: number): void {
    this.navigate('/center/posts/details', { state: { idPost } });
  }

  goToSelectResource(selectResourceParams: SelectResourceParams): void {
    this.navigate('/bookings/select-resource', { state: { selectResourceParams } });
  }

  goToCoursesList(idCategory: number | null = null): void {
    this.navigate('/bookings/course/list', { state: { idCategory } });
  }

  goToCourseDetails(idCourse: number): void {
    this.navigate('/bookings/course/details', { state: { idCourse } });
  }

  goToCourseProgrammedLeavePage(dropOutCourseData: DropOutCourseData): void {
    this.navigate('/bookings/course/manage/drop-out', { state: { dropOutCourseData } });
  }

  goToSession(idSession: number): void {
    this.navigate('/bookings/booking-view/session', { state: { idSession } });
  }

  goToDeletedUserActivitySession(idSession: number): void {
    this.navigate('/bookings/booking-view/session/deleted', { state: { idSession } });
  }

  /** A page that has just made the booking shows it `inPlace`, so that a refresh finds it. */
  goToResourceBookingView(
    idBooking: number | null,
    newResourceBookingParams: NewResourceBookingParams | null = null,
    inPlace = false,
  ): void {
    this.navigate('/bookings/booking-view/resource', { state: { idBooking, newResourceBookingParams } }, inPlace);
  }

  goToModifyUsersInBookingView(modifyUsersData: ModifyUsersData): void {
    this.navigate('/bookings/booking-view/resource/modify-users', { state: { modifyUsersData } });
  }

  goToPackDetails(idPack: number): void {
    this.navigate('/bookings/booking-item-details/pack', { state: { idPack } });
  }

  goToPackSteps(idPack: number): void {
    this.navigate('/bookings/booking-item-details/pack/booking', { state: { idPack } });
  }

  /** A new booking takes the place of the page that has made it, so that nobody comes back to book it again. */
  goToPackBookingDetails(idPackBooking: number, isNew = false): void {
    this.navigate('/bookings/booking-view/pack', { state: { idPackBooking } }, isNew);
  }

  goToPosItem(idItem: number): void {
    this.navigate('/center/pos/pos-item', { state: { idItem } });
  }

  goToBuyTicket(idTicket: number): void {
    this.navigate('/center/pos/buy-ticket', { state: { idTicket } });
  }

  goToBuyMembership(idMembership: number): void {
    this.navigate('/center/pos/buy-membership', { state: { idMembership } });
  }

  goToBuyVoucher(idVoucher: number): void {
    this.navigate('/center/pos/buy-voucher', { state: { idVoucher } });
  }

  goToWodDetails(wodId: number): void {
    this.navigate('/user-profile/wods/details', { state: { wodId } });
  }

  goToSaveWodResult(idWod: number): void {
    this.navigate('/user-profile/wods/details/save-result', { state: { idWod } });
  }

  goToExerciseDetails(exercise: ExerciseDetails): void {
    this.navigate('/user-profile/records/exercises/details', { state: { exercise } });
  }

  goToAddOrEditExerciseResult(
    exercise: ExerciseDetails,
    otherResults: ExerciseResult[],
    result: ExerciseResult | null = null,
  ): void {
    this.navigate('/user-profile/records/exercises/details/add-or-edit', { state: { exercise, otherResults, result } });
  }

  goToBenchmarks(category: BenchmarkCategory): void {
    this.navigate('/user-profile/records/benchmark-categories/benchmarks', { state: { category } });
  }

  goToBenchmarkDetails(benchmark: RecordBenchmark): void {
    this.navigate('/user-profile/records/benchmark-categories/benchmarks/details', { state: { benchmark } });
  }

  goToAddOrEditBenchmarkResult(details: RecordBenchmark, result: BenchmarkResult | null): void {
    this.navigate('/user-profile/records/benchmark-categories/benchmarks/details/add-or-edit', { state: { details, result } });
  }

  goToCustomBenchmarks(benchmarks: RecordBenchmark[]): void {
    this.navigate('/user-profile/records/benchmark-categories/custom-benchmarks', { state: { benchmarks } });
  }

  goToBodyMeasureDetails(bodyMeasure: BodyMeasure): void {
    this.navigate('/user-profile/records/body-measures/details', { state: { bodyMeasure } });
  }

  goToAddOrEditBodyResult(bodyMeasure: BodyMeasure, result: BodyResult | null = null): void {
    this.navigate('/user-profile/records/body-measures/details/add-or-edit', { state: { bodyMeasure, result } });
  }

  goToSelectedDocument(idDocuments: number[], isDocumentReadOnly = false, isUserDocument = false): void {
    this.navigate('/user-profile/documents/document-info', { state: { idDocuments, isDocumentReadOnly, isUserDocument } });
  }

  /** It takes the place of the dead link, which would lead here again on the way back. */
  goToErrorView(title: string | null = null, subtitle: string | null = null): void {
    this.navigate('/error', { state: { title, subtitle } }, true);
  }
}
