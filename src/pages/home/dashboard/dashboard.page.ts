import { NgTemplateOutlet } from '@angular/common';
import { Component, DestroyRef, inject, Injector, signal } from '@angular/core';
import { LanguageService } from '@app/core/language/language.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutePath } from '@app/core/navigation/route-path';
import { RoutingService } from '@app/core/navigation/routing.service';
import { openedNotification } from '@app/core/push/opened-notification';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { CountdownService } from '@app/core/time/countdown.service';
import { SortService } from '@app/core/time/sort.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import { FutureBookingBuilder, type FutureBookingCard } from '@app/models/bookings/future-booking.builder';
import { type AppData, AppModule, AppProfileName } from '@app/models/center/app-data';
import type { RecentPost } from '@app/models/posts/recent-post';
import type { PosItem } from '@app/models/shop/pos-item';
import type { PurchasableItems } from '@app/models/shop/purchasable-items';
import { PostCardComponent } from '@app/pages/notifications/posts/post-card.component';
import { ShopMainItemsComponent } from '@app/pages/shop/main-items/shop-main-items.component';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { PostsService } from '@app/services/posts/posts.service';
import { RecordsService } from '@app/services/records/records.service';
import { RatingAndReviewsService } from '@app/services/reviews/rating-and-reviews.service';
import { PosService } from '@app/services/shop/pos.service';
import { ShopService } from '@app/services/shop/shop.service';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { InfoCardComponent } from '@app/shared/components/cards/info-card.component';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';
import { ResultWithUnitPipe } from '@app/shared/pipes/wod/result-with-unit.pipe';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { EMPTY, forkJoin, from, merge, type Observable, of, startWith, Subject, Subscription, switchMap, tap } from 'rxjs';
import { AddButtonComponent } from './add-button.component';
import { DashboardSectionComponent } from './dashboard-section.component';
import { type ExerciseCard, buildExerciseCards } from './exercise-cards';

interface BookingCard {
  /** A court and a class may share their id. */
  key: string;
  booking: FutureBooking;
  item: FutureBookingCard;
}

/** What lies below the bookings. */
interface Sections {
  posts: RecentPost[];
  posItems: PosItem[];
  shopItems: PurchasableItems | null;
  showShopSection: boolean;
  showShopMainItems: boolean;
  /** Null where the centre doesn't train with records. */
  exerciseCards: ExerciseCard[] | null;
}

/** What the member sees each day: what comes next, how long there is to pay, and one tap to book. */
@Component({
  selector: 'app-dashboard',
  imports: [
    AddButtonComponent,
    CustomColorButtonComponent,
    CustomImgComponent,
    DashboardSectionComponent,
    InfoCardComponent,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    NgTemplateOutlet,
    PostCardComponent,
    ShopMainItemsComponent,
    TranslatePipe,
  ],
  templateUrl: './dashboard.page.html',
  styleUrl: './dashboard.page.css',
})
export class DashboardPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly countdownService = inject(CountdownService);
  private readonly futureBookingBuilder = inject(FutureBookingBuilder);
  private readonly getHoursMinutesSecondsPipe = inject(GetHoursMinutesSecondsPipe);
  private readonly injector = inject(Injector);
  private readonly languageService = inject(LanguageService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly notificationsService = inject(NotificationsService);
  private readonly posService = inject(PosService);
  private readonly postsService = inject(PostsService);
  private readonly recordsService = inject(RecordsService);
  private readonly resultWithUnitPipe = inject(ResultWithUnitPipe);
  private readonly shopService = inject(ShopService);
  private readonly sortService = inject(SortService);
  private readonly unifyBookingsService = inject(UnifyBookingsService);

  private readonly reload = new Subject<void>();
  private visit = Subscription.EMPTY;

  protected readonly routingService = inject(RoutingService);
  protected readonly hasLogo = signal(!inject(UtilitiesService).isPersonalizedApp());
  protected readonly myDetails = signal(this.loggedSessionService.getMyDetails());
  protected readonly appData = signal<AppData | null>(null);
  protected readonly unreadNotifications = signal<number | null>(null);

  // Null until they have come once; what a later load doesn't bring stays as it is.
  protected readonly bookingCards = signal<BookingCard[] | null>(null);
  protected readonly sections = signal<Sections | null>(null);
  protected readonly haveBookingsFailed = signal(false);
  protected readonly haveSectionsFailed = signal(false);

  protected readonly HEADER_LOGO = RoutePath.HEADER_LOGO;

  constructor() {
    GoogleAnalyticsService.trackRoute('Home');
    void inject(RatingAndReviewsService).openRatingAndReviewsDialog();
    inject(DestroyRef).onDestroy(() => this.visit.unsubscribe());
  }

  /** The newest load wins, and leaving the page ends it with all that counts down. */
  ionViewWillEnter(): void {
    this.visit.unsubscribe();
    this.visit = merge(this.reload, this.routingService.reloadDashboardDataSubject)
      .pipe(
        startWith(undefined),
        switchMap(() => this.load()),
      )
      .subscribe();
  }

  ionViewWillLeave(): void {
    this.visit.unsubscribe();
  }

  protected retry(): void {
    this.reload.next();
  }

  protected async openUserQr(): Promise<void> {
    const { UsersService } = await import('@app/services/users/users.service');
    await this.injector.get(UsersService).openUserQRModal();
  }

  protected goToBookingView({ id, type }: FutureBooking): void {
    if (type === BookingType.RESOURCE) this.routingService.goToResourceBookingView(id);
    else this.routingService.goToSession(id);
  }

  private load(): Observable<unknown> {
    const myDetails = this.loggedSessionService.getMyDetails();
    const notifiedUser = openedNotification.data.idUser;
    // A push is being opened for another account: the account switch decides where the member goes.
    if (notifiedUser && notifiedUser !== myDetails.idUser) return EMPTY;
    if (myDetails.idUser !== this.myDetails().idUser) {
      this.bookingCards.set(null);
      this.sections.set(null);
    }
    this.myDetails.set(myDetails);
    this.haveBookingsFailed.set(false);
    this.haveSectionsFailed.set(false);
    return this.applicationService.getApplicationData().pipe(
      switchMap((appData) => {
        if (!appData) return EMPTY;
        this.appData.set(appData);
        const unread = this.notificationsService.getNumberOfUnread().pipe(tap((count) => this.unreadNotifications.set(count)));
        return merge(this.loadBookings(), this.loadSections(appData), unread);
      }),
    );
  }

  private loadBookings(): Observable<unknown> {
    return this.unifyBookingsService.getMyUpcomingBookings().pipe(
      switchMap((bookings) => {
        if (!bookings) {
          this.haveBookingsFailed.set(true);
          return EMPTY;
        }
        const loadedAt = performance.now();
        // The cards hold finished texts.
        return this.languageService.languageUpdatedSubject.pipe(
          startWith(undefined),
          switchMap(() => this.showBookings(bookings, loadedAt)),
        );
      }),
    );
  }

  private showBookings(bookings: FutureBooking[], loadedAt: number): Observable<unknown> {
    const cards = bookings.map(async (booking): Promise<BookingCard> => ({
      key: [booking.type, booking.id, booking.isInWaitingList].join(),
      booking,
      item: await this.futureBookingBuilder.buildCardItem(booking),
    }));
    return from(Promise.all(cards)).pipe(
      tap((built) => this.bookingCards.set(built)),
      switchMap(() =>
        merge(...bookings.filter(({ timeToDead }) => timeToDead).map((booking) => this.countDown(booking, loadedAt))),
      ),
    );
  }

  /** Once the time to pay is over the server knows what has become of the booking. */
  private countDown(booking: FutureBooking, loadedAt: number): Observable<unknown> {
    const secondsLeft = booking.timeToDead - (performance.now() - loadedAt) / 1000;
    return this.countdownService.startCountdown(secondsLeft).pipe(
      tap((seconds) => {
        if (seconds === null) return;
        const badgeText = this.getHoursMinutesSecondsPipe.transform(seconds);
        this.bookingCards.update(
          (cards) =>
            cards?.map((card) => (card.booking === booking ? { ...card, item: { ...card.item, badgeText } } : card)) ?? null,
        );
        if (seconds === 0) this.reload.next();
      }),
    );
  }

  private loadSections(appData: AppData): Observable<unknown> {
    const hasRecords = appData.hasModule(AppModule.WODS) || appData.profileName === AppProfileName.TESKFIT;
    return forkJoin({
      posts: appData.hasModule(AppModule.NEWS) ? this.postsService.getRecentPosts() : of([]),
      posItems: this.posService.getItems(),
      shopItems: this.shopService.getPurchasableItems(),
      exercises: hasRecords ? this.recordsService.getAllExerciseResults() : of(undefined),
    }).pipe(
      tap(({ posts, posItems, shopItems, exercises }) => {
        const before = this.sections();
        const shownPosItems = posItems ?? before?.posItems ?? [];
        const shownShopItems = shopItems ?? before?.shopItems ?? null;
        const highlighted = shownPosItems.filter(({ onlineHighlighted }) => onlineHighlighted);
        this.haveSectionsFailed.set([posts, posItems, shopItems, exercises].includes(null));
        this.sections.set({
          posts: posts ?? before?.posts ?? [],
          posItems: shownPosItems,
          shopItems: shownShopItems,
          showShopSection: this.shopService.showShopSection(shownShopItems, shownPosItems),
          showShopMainItems: this.shopService.showShopSection(shownShopItems, highlighted),
          exerciseCards: exercises
            ? buildExerciseCards(exercises, this.resultWithUnitPipe, this.sortService)
            : (before?.exerciseCards ?? null),
        });
      }),
    );
  }
}
