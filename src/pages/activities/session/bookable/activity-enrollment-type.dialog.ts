import { Component, inject } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { WaitingListEnrollmentType } from '@app/models/sessions/waiting-list';
import { SharedComponentsModule } from '@app/shared/shared-components.module';

/** How the member gets a place that comes free on an ordered waiting list. Its data are the minutes to decide. */
@Component({
  selector: 'activity-enrollment-type-dialog',
  imports: [MatDialogTitle, SharedComponentsModule],
  template: `
    <h2 matDialogTitle>{{ 'sign_up_automatically' | translate }}</h2>
    @if (minutesToDecide) {
      <p>{{ 'spot_opens_enrollment_type' | translate: { minutes: minutesToDecide } }}</p>
    }
    <div class="choices">
      <button type="button" (click)="dialogRef.close(Type.MANUAL)">{{ 'ask_me' | translate }}</button>
      <button type="button" class="automatic" (click)="dialogRef.close(Type.AUTOMATIC)">
        {{ 'sign_me_up_automatically' | translate }}
      </button>
    </div>
  `,
  styleUrl: './activity-enrollment-type.dialog.css',
})
export class ActivityEnrollmentTypeDialog {
  protected readonly Type = WaitingListEnrollmentType;
  protected readonly minutesToDecide = inject<number>(MAT_DIALOG_DATA);
  protected readonly dialogRef = inject<MatDialogRef<ActivityEnrollmentTypeDialog>>(MatDialogRef);
}
