import { readFileSync, globSync } from 'node:fs';
import { TestBed } from '@angular/core/testing';
import { describe, expect, it } from 'vitest';
import { createAppConfig } from './app.config';
import { ApiRoutes } from './core/api/api-routes';
import { ApiService } from './core/api/api.service';
import { AuthService } from './core/api/auth.service';
import { ErrorHandleService } from './core/api/error-handle.service';
import { TesklinkApiRoutes } from './core/api/tesklink-api-routes';
import { TesklinkAuthInterceptor } from './core/api/tesklink-auth.interceptor';
import { TesklinkTokenRefresh } from './core/api/tesklink-token-refresh.service';
import { TesklinkService } from './core/api/tesklink.service';
import { BackButtonService } from './core/device/back-button.service';
import { ScannerService } from './core/device/scanner.service';
import { DialogService } from './core/feedback/dialog.service';
import { LoaderService } from './core/feedback/loader.service';
import { ToasterService } from './core/feedback/toaster.service';
import { DownloadService } from './core/files/download.service';
import { LanguageService } from './core/language/language.service';
import { ErrorMonitorService } from './core/monitoring/error-monitor.service';
import { GoogleAnalyticsService } from './core/monitoring/google-analytics.service';
import { LoggedInGuard } from './core/navigation/guards';
import { EntryPointOrLoggedInGuard } from './core/navigation/guards';
import { RoutingService } from './core/navigation/routing.service';
import { ModalController } from './core/overlays/modal-controller';
import { PopoverController } from './core/overlays/popover-controller';
import { NotificationsManager } from './core/push/notifications-manager.service';
import { AccountsService } from './core/session/accounts.service';
import { AppAccessStatusStore } from './core/session/app-access-status.service';
import { ApplicationService } from './core/session/application.service';
import { LoggedSessionService } from './core/session/logged-session.service';
import { LogoutService } from './core/session/logout.service';
import { SessionEvents } from './core/session/session-events.service';
import { SessionRecords } from './core/session/session-records.service';
import { CacheBuilder } from './core/storage/cache-builder.service';
import { LocalStorageService } from './core/storage/local-storage.service';
import { TokenService } from './core/storage/token.service';
import { CountdownService } from './core/time/countdown.service';
import { DatesService } from './core/time/dates.service';
import { SortService } from './core/time/sort.service';
import { FeatureFlagsService } from './core/updates/feature-flags.service';
import { ProductTourService } from './core/updates/product-tour.service';
import { UpdateService } from './core/updates/update.service';
import { ServerHtmlService } from './core/utilities/server-html.service';
import { UtilitiesService } from './core/utilities/utilities.service';
import { BookingBuilder } from './models/bookings/booking.builder';
import { FutureBookingBuilder } from './models/bookings/future-booking.builder';
import { PastBookingBuilder } from './models/bookings/past-booking.builder';
import { UpcomingBookingBuilder } from './models/bookings/upcoming-booking.builder';
import { CourseBuilder } from './models/courses/course.builder';
import { UserCourseBuilder } from './models/courses/user-course.builder';
import { UserMembershipBuilder } from './models/memberships/user-membership.builder';
import { PackBuilder } from './models/packs/pack.builder';
import { FinancialBuilder } from './models/payment/financial.builder';
import { RecordBuilder } from './models/records/record.builder';
import { ResourceBookingBuilder } from './models/resources/resource-booking.builder';
import { ActivityCalendarBuilder } from './models/sessions/calendar/activity-calendar.builder';
import { BookingCategoryBuilder } from './models/sessions/categories/booking-category.builder';
import { SessionBuilder } from './models/sessions/session.builder';
import { PosBuilder } from './models/shop/pos.builder';
import { ShopBuilder } from './models/shop/shop.builder';
import { UserFieldsBuilder } from './models/users/user-fields.builder';
import { AccountModalsService } from './pages/account/modals/account-modals.service';
import { NodeService } from './services/access-control/node.service';
import { ActivitiesService } from './services/activities/activities.service';
import { BookingCategoriesService } from './services/bookings/booking-categories.service';
import { UnifyBookingsService } from './services/bookings/unify-bookings.service';
import { ChatsService } from './services/chats/chats.service';
import { CoursesService } from './services/courses/courses.service';
import { DocumentService } from './services/documents/documents.service';
import { MembershipService } from './services/memberships/membership.service';
import { NotificationsService } from './services/notifications/notifications.service';
import { PacksService } from './services/packs/packs.service';
import { PaymentsService } from './services/payments/payments.service';
import { PostsService } from './services/posts/posts.service';
import { RecordsService } from './services/records/records.service';
import { ResourcesService } from './services/resources/resources.service';
import { RatingAndReviewsService } from './services/reviews/rating-and-reviews.service';
import { BottomSheetService } from './services/shop/bottom-sheet.service';
import { PosService } from './services/shop/pos.service';
import { ShopService } from './services/shop/shop.service';
import { AppAccessModalsService } from './services/sign-in/app-access-modals.service';
import { BiometricsService } from './services/sign-in/biometrics.service';
import { LoginAndLogoutBridgeService } from './services/sign-in/login-and-logout-bridge.service';
import { LoginService } from './services/sign-in/login.service';
import { OldAppAccountsService } from './services/sign-in/old-app-accounts.service';
import { PushOpeningService } from './services/sign-in/push-opening.service';
import { SignInModalsService } from './services/sign-in/sign-in-modals.service';
import { UsersService } from './services/users/users.service';
import { VenuesService } from './services/venues/venues.service';
import { FormService } from './shared/forms/form.service';
import { ModalService } from './shared/modals/modal.service';
import { CenterPlaces } from './shared/pipes/bookings/center-places.service';
import { PopoverService } from './shared/popovers/popover.service';
import { AcceptDocumentCase } from './use-cases/accept-document.case';
import { AcceptTermsUseCase } from './use-cases/accept-terms.case';
import { ChangeAccountCase } from './use-cases/change-account.case';
import { ChangePasswordCase } from './use-cases/change-password.case';
import { ChangeUsernameCase } from './use-cases/change-username.case';
import { DocumentAgreementService } from './use-cases/document-agreement.service';
import { ErrorTextService } from './use-cases/error-text.service';
import { GenerateNewPasswordCase } from './use-cases/generate-new-password.case';
import { PayUpcomingBookingCase } from './use-cases/pay-upcoming-booking.case';
import { SendEmailConfirmationCase } from './use-cases/send-email-confirmation.case';
import { SignDocumentCase } from './use-cases/sign-document.case';
import { provideScriptedDevice } from './testing/device';

/**
 * Holds the classes themselves and not their names, because the first test uses them as injection
 * tokens and the second reads the name from each. The order is free, as names are sorted before
 * they are compared. An entry must stand here once: a duplicate makes the list longer than what
 * the sources declare, and the second test fails. What counts is the decorator and not the ending
 * of the name, so guards, builders, stores and use cases belong here as well.
 */
const SERVICES = [
  ApiRoutes,
  ApiService,
  AuthService,
  ErrorHandleService,
  TesklinkApiRoutes,
  TesklinkAuthInterceptor,
  TesklinkTokenRefresh,
  TesklinkService,
  BackButtonService,
  ScannerService,
  DialogService,
  LoaderService,
  ToasterService,
  DownloadService,
  LanguageService,
  ErrorMonitorService,
  GoogleAnalyticsService,
  LoggedInGuard,
  EntryPointOrLoggedInGuard,
  RoutingService,
  ModalController,
  PopoverController,
  NotificationsManager,
  AccountsService,
  AppAccessStatusStore,
  ApplicationService,
  LoggedSessionService,
  LogoutService,
  SessionEvents,
  SessionRecords,
  CacheBuilder,
  LocalStorageService,
  TokenService,
  CountdownService,
  DatesService,
  SortService,
  FeatureFlagsService,
  ProductTourService,
  UpdateService,
  ServerHtmlService,
  UtilitiesService,
  BookingBuilder,
  FutureBookingBuilder,
  PastBookingBuilder,
  UpcomingBookingBuilder,
  CourseBuilder,
  UserCourseBuilder,
  UserMembershipBuilder,
  PackBuilder,
  FinancialBuilder,
  RecordBuilder,
  ResourceBookingBuilder,
  ActivityCalendarBuilder,
  BookingCategoryBuilder,
  SessionBuilder,
  PosBuilder,
  ShopBuilder,
  UserFieldsBuilder,
  AccountModalsService,
  NodeService,
  ActivitiesService,
  BookingCategoriesService,
  UnifyBookingsService,
  ChatsService,
  CoursesService,
  DocumentService,
  MembershipService,
  NotificationsService,
  PacksService,
  PaymentsService,
  PostsService,
  RecordsService,
  ResourcesService,
  RatingAndReviewsService,
  BottomSheetService,
  PosService,
  ShopService,
  AppAccessModalsService,
  BiometricsService,
  LoginAndLogoutBridgeService,
  LoginService,
  OldAppAccountsService,
  PushOpeningService,
  SignInModalsService,
  UsersService,
  VenuesService,
  FormService,
  ModalService,
  CenterPlaces,
  PopoverService,
  AcceptDocumentCase,
  AcceptTermsUseCase,
  ChangeAccountCase,
  ChangePasswordCase,
  ChangeUsernameCase,
  DocumentAgreementService,
  ErrorTextService,
  GenerateNewPasswordCase,
  PayUpcomingBookingCase,
  SendEmailConfirmationCase,
  SignDocumentCase,
];

// Neither test calls a method of a service. Passing means that the constructors and field
// initialisers run without throwing and that the list is complete; it says nothing about what the
// services do afterwards. Their behaviour needs specs of its own.
describe('the root services', () => {
  /** Two that need each other would never be there. */
  it('can all be created by the real injector', () => {
    // Uses the providers of the application itself, so a dependency that the app does not provide
    // fails here as it would at the start of the app. The scripted device comes last on purpose:
    // when two providers serve the same token, Angular takes the later one, unless the token
    // collects several. Put the other way round, the app's own providers would win over the
    // scripted ones.
    TestBed.configureTestingModule({ providers: [...createAppConfig([]).providers, ...provideScriptedDevice()] });
    // Asking for a service also creates what it injects while being created. Two that need each
    // other at that moment make Angular throw an error about a circular dependency, which fails
    // the test. The injector keeps what it has created, so a later entry that was already needed
    // by an earlier one is simply handed out again. The instance check notices a token that is
    // served by an object of another class. The name labels that check only; when inject itself
    // throws, the message is Angular's own.
    for (const service of SERVICES) expect(TestBed.inject<object>(service), service.name).toBeInstanceOf(service);
  });

  // Fails in both directions: for a class that is declared in the sources but missing from the
  // list, and for one that is listed but no longer declared in the expected form. It needs no
  // TestBed, since it only reads files and names.
  it('are all named here', () => {
    const declared = globSync('src/**/*.ts', { exclude: ['**/*.spec.ts'] }).flatMap((file) =>
      [...readFileSync(file, 'utf8').matchAll(/^@Service\(\)\n(?:\/\/.*\n)*export class (\w+)/gm)].map(([, name]) => name),
    );
    // One leading underscore is dropped from the name a class has at run time, so _UpdateService
    // would count as UpdateService; the names from the sources are taken as written. Both sides
    // are sorted because files are found in another order than the list has. The map makes a new
    // array, so sorting leaves SERVICES as it is. On a failure, the difference between the two
    // arrays shows the name that is missing or left over.
    expect(declared.sort()).toEqual(SERVICES.map(({ name }) => name.replace(/^_/, '')).sort());
  });
});
