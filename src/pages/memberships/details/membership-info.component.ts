import { Component, inject, input } from '@angular/core';
import { action } from '@app/core/actions/action';
import { DownloadService } from '@app/core/files/download.service';
import type { BackgroundColorClass, ColorClass } from '@app/models/common/enumerations';
import { UserDocumentState } from '@app/models/documents/document';
import { type UserMembership, UserMembershipStatus } from '@app/models/memberships/user-membership';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { TranslateService } from '@ngx-translate/core';
import { MembershipInfoHeaderComponent } from '../membership-info-header.component';
import { MembershipInfoRowComponent } from '../membership-info-row.component';

const STATUS_CLASSES: Partial<Record<UserMembershipStatus, BackgroundColorClass>> = {
  [UserMembershipStatus.ACTIVE]: 'green__background',
  [UserMembershipStatus.EXPIRED]: 'assertive__background',
  [UserMembershipStatus.CANCELLED]: 'assertive__background',
};

const TERMS: Record<UserDocumentState, { key: string; color: ColorClass | '' }> = {
  [UserDocumentState.ACCEPTED_AND_SIGNED]: { key: 'document_accepted_and_signed', color: 'green__color' },
  [UserDocumentState.ACCEPTED]: { key: 'document_accepted_and_not_signed', color: '' },
  [UserDocumentState.NOT_ACCEPTED_NOT_SIGNED]: { key: 'document_not_accepted_and_signed', color: 'assertive__color' },
  [UserDocumentState.NOT_NECESSARY]: { key: 'document_accepted_or_signed_not_necessary', color: '' },
};

/** How a membership stands, what it costs and until when, with its signed document. */
@Component({
  selector: 'membership-info',
  imports: [IonSpinner, MembershipInfoHeaderComponent, MembershipInfoRowComponent, SharedComponentsModule],
  templateUrl: './membership-info.component.html',
  styleUrl: './membership-info.component.css',
})
export class MembershipInfoComponent {
  private readonly downloadService = inject(DownloadService);
  private readonly translateService = inject(TranslateService);

  readonly userMembership = input.required<UserMembership>();

  protected readonly statusClasses = STATUS_CLASSES;
  protected readonly terms = TERMS;

  protected readonly downloadDocument = action(async () => {
    const { documentUrl, idUserMembership } = this.userMembership();
    const name = this.translateService.instant('terms_and_conditions').replaceAll(' ', '');
    await this.downloadService.downloadFileByUrl(documentUrl, `${name} #${idUserMembership}`, '.pdf');
  });
}
