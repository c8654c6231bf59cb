import { Component, inject } from '@angular/core';
import { MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { CodeFormComponent } from './code-form.component';

/** Closes with the typed pre-registration code. */
@Component({
  selector: 'course-registration-code',
  imports: [CodeFormComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'usePreRegistrationCodeMessage' | translate }}</h2>
    <code-form [buttonText]="'validate' | translate" [label]="'code' | translate" (submitted)="dialogRef.close($event)" />
  `,
  styleUrl: './dialog.css',
})
export class CourseRegistrationCodeDialog {
  protected readonly dialogRef = inject<MatDialogRef<CourseRegistrationCodeDialog, string>>(MatDialogRef);
}
