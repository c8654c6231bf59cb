import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { asAuthor, AuthService } from '@app/core/api/auth.service';
import { StoreReview } from '@app/core/device/store-review';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { FeatureFlag } from '@app/core/updates/feature-flag';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import type { MyIds } from '@app/models/accounts/my-ids';
import { firstValueFrom } from 'rxjs';
import { RatingResponse, type RatingResult } from './rating-response';

const QUIET_TIME = 60_000;

/** Asks the member now and then whether they like the app; the server decides who is asked. */
@Service()
export class RatingAndReviewsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly dialogService = inject(DialogService);
  private readonly featureFlagsService = inject(FeatureFlagsService);
  private readonly loggedSessionService = inject(LoggedSessionService);
  private readonly storeReview = inject(StoreReview);

  /** Nobody is asked as soon as they arrive. */
  private readonly quietUntil = performance.now() + QUIET_TIME;

  async openRatingAndReviewsDialog(): Promise<void> {
    if (!(await this.mayAsk())) return;
    const dialog = () => import('./rating-and-reviews.dialog').then(({ RatingAndReviewsDialog }) => RatingAndReviewsDialog);
    const result = await this.dialogService.open<RatingResult>(dialog, { panelClass: 'no-padding__dialog' });
    const { ratingResponse, negativeReview } = result ?? { ratingResponse: RatingResponse.REMIND_ME_LATER, negativeReview: '' };
    if (!(await this.sendReview(ratingResponse, negativeReview))) return;
    await this.loggedSessionService.reloadUserDetailsData();
    if (ratingResponse === RatingResponse.LIKE) void this.storeReview.request();
  }

  private async mayAsk(): Promise<boolean> {
    return (
      !this.loggedSessionService.isDemoUser() &&
      !UtilitiesService.isWebPlatform() &&
      performance.now() >= this.quietUntil &&
      (await this.featureFlagsService.isFeatureDone(FeatureFlag.RATINGS_AND_REVIEWS)) &&
      this.loggedSessionService.getMyDetails().displayReview
    );
  }

  private async sendReview(ratingResponse: RatingResponse, text: string): Promise<boolean> {
    const params = (ids: MyIds) => ({ ...asAuthor(ids), response_type: ratingResponse, review_text: text || undefined });
    return (await firstValueFrom(this.authService.callAsMember(this.apiRoutes.sendReviewUrl(), params))) !== null;
  }
}
