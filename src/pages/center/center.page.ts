import { Component, computed, inject } from '@angular/core';
import { TesklinkService } from '@app/core/api/tesklink.service';
import { type Load, load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { AppModule } from '@app/models/center/app-data';
import { CENTER_BACKGROUND_URL } from '@app/models/common/enumerations';
import { PostCardComponent } from '@app/pages/posts/post-card.component';
import { ShopMainItemsComponent } from '@app/pages/shop/main-items/shop-main-items.component';
import { PostsService } from '@app/services/posts/posts.service';
import { RatingAndReviewsService } from '@app/services/reviews/rating-and-reviews.service';
import { PosService } from '@app/services/shop/pos.service';
import { ShopService } from '@app/services/shop/shop.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { type Observable, of, switchMap } from 'rxjs';
import { DashboardSectionComponent } from '../home/dashboard/dashboard-section.component';

/** The member's centre: how many people are inside, how to reach it, its news and its shop. */
@Component({
  selector: 'app-center',
  imports: [DashboardSectionComponent, PostCardComponent, SharedComponentsModule, ShopMainItemsComponent],
  templateUrl: './center.page.html',
  styleUrl: './center.page.css',
})
export class CenterPage {
  private readonly applicationService = inject(ApplicationService);
  private readonly posService = inject(PosService);
  private readonly postsService = inject(PostsService);
  private readonly shopService = inject(ShopService);
  private readonly tesklinkService = inject(TesklinkService);

  protected readonly routingService = inject(RoutingService);
  protected readonly center = ApplicationService.center;
  protected readonly isSocialSession = inject(LoggedSessionService).isSocialSession();
  protected readonly hasNews = computed(() => this.center()?.hasModule(AppModule.NEWS) ?? false);

  protected readonly usersInside = this.loadOfCenter(() => this.applicationService.getUsersInside());
  /** The centre may have got its news meanwhile. */
  protected readonly posts = load({
    params: () => (this.center() ? `${this.center()!.idApplication} ${this.hasNews()}` : undefined),
    ask: () => (this.hasNews() ? this.postsService.getRecentPosts() : of([])),
  });
  protected readonly posItems = this.loadOfCenter(() => this.posService.getItems());
  protected readonly shopItems = this.loadOfCenter(() => this.shopService.getPurchasableItems());
  /** From the cross-centre platform, which may be slow or silent: the page doesn't wait for it. */
  protected readonly profile = this.loadOfCenter(() =>
    this.tesklinkService
      .checkApplicationIsInSocial()
      .pipe(switchMap((isOnPlatform) => (isOnPlatform ? this.tesklinkService.getCenterInfo() : of(null)))),
  );

  protected readonly hasShop = computed(() =>
    this.shopService.showShopSection(this.shopItems.value() ?? null, this.posItems.value() ?? []),
  );

  protected readonly background = CENTER_BACKGROUND_URL;

  constructor() {
    GoogleAnalyticsService.trackRoute('Center');
    void inject(RatingAndReviewsService).openRatingAndReviewsDialog();
  }

  private loadOfCenter<T>(ask: () => Observable<T | null>): Load<T> {
    return load({ params: () => this.center()?.idApplication, ask });
  }
}
