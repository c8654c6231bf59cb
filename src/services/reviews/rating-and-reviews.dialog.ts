import { Component, inject, signal } from '@angular/core';
import { MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { CENTER_BACKGROUND_URL } from '@app/models/common/enumerations';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { TranslatePipe } from '@ngx-translate/core';
import { RatingResponse, type RatingResult } from './rating-response';
import { type RoundIconButtonColor, RoundIconButtonComponent } from './round-icon-button.component';

export type RatingSelection = 'negative' | 'positive' | 'not_selected';

/** Thumbs up or down; whoever likes the app is done, the others may say what is wrong. */
@Component({
  selector: 'rating-and-reviews-dialog',
  imports: [CustomColorButtonComponent, MatDialogTitle, RoundIconButtonComponent, TranslatePipe],
  templateUrl: './rating-and-reviews.dialog.html',
  styleUrl: './rating-and-reviews.dialog.css',
})
export class RatingAndReviewsDialog {
  private readonly dialogRef = inject<MatDialogRef<RatingAndReviewsDialog, RatingResult>>(MatDialogRef);

  protected readonly appName = inject(UtilitiesService).getGenericApplicationName();
  protected readonly selectedRating = signal('not_selected');
  protected readonly isNegativeRating = signal(false);
  protected readonly negativeReviewText = signal('');
  protected readonly CENTER_BACKGROUND_URL = CENTER_BACKGROUND_URL;
  protected readonly RatingResponse = RatingResponse;

  protected color(rating: RatingSelection): RoundIconButtonColor {
    return this.selectedRating() === rating ? 'blue' : 'gray';
  }

  protected sendRating(): void {
    if (this.selectedRating() === 'positive') this.close(RatingResponse.LIKE);
    else this.isNegativeRating.set(true);
  }

  protected sendComment(): void {
    this.close(this.negativeReviewText() ? RatingResponse.DISLIKE_WITH_TEXT : RatingResponse.DISLIKE_WITHOUT_TEXT);
  }

  protected close(ratingResponse: RatingResponse): void {
    this.dialogRef.close({ ratingResponse, negativeReview: this.negativeReviewText() });
  }
}
