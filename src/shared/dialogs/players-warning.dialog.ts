import { Component, inject } from '@angular/core';
import { MatDialogRef, MatDialogTitle } from '@angular/material/dialog';
import { TranslatePipe } from '@ngx-translate/core';
import { RoutingService } from '@app/core/navigation/routing.service';
import { CustomColorButtonComponent } from '../components/buttons/custom-color-button.component';

/** A member who hides their own name doesn't see the others'. */
@Component({
  selector: 'players-warning',
  imports: [CustomColorButtonComponent, MatDialogTitle, TranslatePipe],
  template: `
    <h2 matDialogTitle>{{ 'users_attending' | translate }}</h2>
    <p>{{ 'cannot_see_users' | translate }}</p>
    <custom-color-button [text]="'go_to_privacy' | translate" width="full" (buttonClick)="goToPrivacy()" />
  `,
  styleUrl: './dialog.css',
})
export class PlayersWarningDialog {
  private readonly dialogRef = inject<MatDialogRef<PlayersWarningDialog>>(MatDialogRef);
  private readonly routingService = inject(RoutingService);

  protected goToPrivacy(): void {
    this.routingService.goToPrivacySettings();
    this.dialogRef.close();
  }
}
