/*
 * Gathers the data behind the dashboard and keeps each part in a load of its own. Every load is
 * made by `loadMine`, which ties it to the signed-in member and to whether the centre offers that
 * part. Bookings and results are turned into cards on the way, and the shop flags are computed
 * from two loads together. A value on `reloadDashboardDataSubject` makes all of them ask again.
 * Throughout, null stands for a failed answer and an empty list for a real one.
 */
import { Component, computed, inject, Injector, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type Load, load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutePath } from '@app/core/navigation/route-path';
import { RoutingService } from '@app/core/navigation/routing.service';
import { openedNotification } from '@app/core/push/opened-notification';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { SortService } from '@app/core/time/sort.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { BookingType } from '@app/models/bookings/booking-type';
import type { FutureBooking } from '@app/models/bookings/future-booking';
import { AppModule, AppProfileName } from '@app/models/center/app-data';
import { PostCardComponent } from '@app/pages/posts/post-card.component';
import { ShopMainItemsComponent } from '@app/pages/shop/main-items/shop-main-items.component';
import { FutureBookingBuilder } from '@app/services/bookings/future-booking.builder';
import { UnifyBookingsService } from '@app/services/bookings/unify-bookings.service';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { PostsService } from '@app/services/posts/posts.service';
import { RecordsService } from '@app/services/records/records.service';
import { RatingAndReviewsService } from '@app/services/reviews/rating-and-reviews.service';
import { PosService } from '@app/services/shop/pos.service';
import { ShopService } from '@app/services/shop/shop.service';
import { ResultWithUnitPipe } from '@app/shared/pipes/wod/result-with-unit.pipe';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { map, NEVER, type Observable, of, switchMap } from 'rxjs';
import { AddButtonComponent } from './add-button.component';
import { type BookingCard, BookingCardComponent } from './booking-card.component';
import { DashboardSectionComponent } from './dashboard-section.component';
import { buildExerciseCards } from './exercise-cards';

/** What the member sees each day: what comes next, how long there is to pay, and one tap to book. */
@Component({
  selector: 'app-dashboard',
  imports: [
    AddButtonComponent,
    BookingCardComponent,
    DashboardSectionComponent,
    PostCardComponent,
    SharedComponentsModule,
    ShopMainItemsComponent,
  ],
  templateUrl: './dashboard.page.html',
  styleUrl: './dashboard.page.css',
})
export class DashboardPage {
  private readonly futureBookingBuilder = inject(FutureBookingBuilder);
  /**
   * Kept for `openUserQr`, which learns the class of its service only after the fields are set up.
   */
  private readonly injector = inject(Injector);
  private readonly notificationsService = inject(NotificationsService);
  private readonly posService = inject(PosService);
  private readonly postsService = inject(PostsService);
  private readonly recordsService = inject(RecordsService);
  private readonly resultWithUnitPipe = inject(ResultWithUnitPipe);
  private readonly shopService = inject(ShopService);
  private readonly sortService = inject(SortService);
  private readonly unifyBookingsService = inject(UnifyBookingsService);

  protected readonly routingService = inject(RoutingService);
  protected readonly member = inject(LoggedSessionService).member;
  /**
   * Taken from the class and not from an injected instance. It is a signal, so the flags computed
   * from it follow when the centre's record arrives.
   */
  protected readonly center = ApplicationService.center;
  protected readonly hasLogo = signal(!inject(UtilitiesService).isPersonalizedApp());
  /**
   * Undefined while there is no centre, which `loadMine` treats as not offered.
   */
  private readonly hasNews = computed(() => this.center()?.hasModule(AppModule.NEWS));
  /**
   * Either the module or the profile is enough.
   */
  protected readonly hasRecords = computed(
    () => this.center()?.hasModule(AppModule.WODS) || this.center()?.profileName === AppProfileName.TESKFIT,
  );

  /**
   * `buildCards` returns a promise; `switchMap` waits for it, so the load receives finished cards.
   */
  protected readonly bookings = this.loadMine(() =>
    this.unifyBookingsService.getMyUpcomingBookings().pipe(switchMap((bookings) => this.buildCards(bookings))),
  );
  /**
   * The check inside decides whether a request goes out, while `isOffered` makes the load ask
   * again once the answer changes. Without the module the result is `[]` and not null, which would
   * read as a failure.
   */
  protected readonly posts = this.loadMine(() => (this.hasNews() ? this.postsService.getRecentPosts() : of([])), {
    isOffered: this.hasNews,
  });
  protected readonly posItems = this.loadMine(() => this.posService.getItems());
  protected readonly shopItems = this.loadMine(() => this.shopService.getPurchasableItems());
  /**
   * `exercises &&` lets null through untouched, so a failure does not turn into an empty list of
   * results.
   */
  protected readonly results = this.loadMine(
    () =>
      (this.hasRecords() ? this.recordsService.getAllExerciseResults() : of([])).pipe(
        map((exercises) => exercises && buildExerciseCards(exercises, this.resultWithUnitPipe, this.sortService)),
      ),
    { isOffered: this.hasRecords },
  );
  protected readonly unreadNotifications = this.loadMine(() => this.notificationsService.getNumberOfUnread(), { live: true });

  /**
   * Items not loaded yet count like failed ones: `[]` for `posItems`, null for `shopItems`.
   * `hasMainItems` asks the same question with only the highlighted `posItems`, so the two flags
   * can differ when none is highlighted.
   */
  protected readonly shop = computed(() => {
    const posItems = this.posItems.value() ?? [];
    const shopItems = this.shopItems.value() ?? null;
    const highlighted = posItems.filter(({ onlineHighlighted }) => onlineHighlighted);
    return {
      isShown: this.shopService.showShopSection(shopItems, posItems),
      hasMainItems: this.shopService.showShopSection(shopItems, highlighted),
    };
  });

  protected readonly HEADER_LOGO = RoutePath.HEADER_LOGO;

  constructor() {
    GoogleAnalyticsService.trackRoute('Home');
    void inject(RatingAndReviewsService).openRatingAndReviewsDialog();
    // `takeUntilDestroyed` without an argument works only in an injection context, so the
    // subscription is made in the constructor. It ends with the page.
    this.routingService.reloadDashboardDataSubject.pipe(takeUntilDestroyed()).subscribe(() => this.reload());
  }

  /**
   * A new load has to be added to this list as well, or a reload would pass it by.
   */
  protected reload(): void {
    const { bookings, posItems, posts, results, shopItems, unreadNotifications } = this;
    for (const shown of [bookings, posts, posItems, shopItems, results, unreadNotifications]) shown.reload();
  }

  /**
   * The service's code is fetched at the first tap. Its class is not known before that, so the
   * instance comes from the injector and not from a field.
   */
  protected async openUserQr(): Promise<void> {
    const { UsersService } = await import('@app/services/users/users.service');
    await this.injector.get(UsersService).openUserQRModal();
  }

  /**
   * An id is unique only within its type: a court and a class may both be 500. Every type other
   * than `RESOURCE` opens as a session.
   */
  protected goToBookingView({ id, type }: FutureBooking): void {
    if (type === BookingType.RESOURCE) this.routingService.goToResourceBookingView(id);
    else this.routingService.goToSession(id);
  }

  /**
   * Another member's answers are dropped. While a push opens the app for another account, nothing is asked for this one.
   * `isOffered`: the centre's record may come late, or with another module.
   */
  private loadMine<T>(
    ask: () => Observable<T | null>,
    { isOffered = () => true, live }: { isOffered?: () => boolean | undefined; live?: boolean } = {},
  ): Load<T> {
    return load({
      live,
      // Undefined with nobody signed in; `ask` relies on this when it takes a member for granted.
      // Otherwise the key joins id and flag: `8 false` becomes `8 true` when the module turns up,
      // and the load asks anew. `?? false` keeps an unknown flag and a false one from making two
      // different keys.
      params: () => (this.member() ? `${this.member()!.idUser} ${isOffered() ?? false}` : undefined),
      ask: () => {
        const { idUser } = this.member()!;
        // With no account in the notification the member's own id is compared with itself, so
        // `ask` runs. With another account, `NEVER` gives neither a value nor an error, and what
        // is on screen stays until the member changes.
        return (openedNotification.data.idUser || idUser) === idUser ? ask() : NEVER;
      },
    });
  }

  /**
   * Null stays null and `[]` stays `[]`, so a failure can be told from an empty list.
   * `Promise.all` keeps the order of the bookings, and one card that fails to build rejects the
   * whole list.
   */
  private async buildCards(bookings: FutureBooking[] | null): Promise<BookingCard[] | null> {
    const cards = bookings?.map(async (booking) => ({
      booking,
      item: await this.futureBookingBuilder.buildCardItem(booking),
    }));
    return cards ? Promise.all(cards) : null;
  }
}
