import { Component, computed, inject, signal } from '@angular/core';
import { action } from '@app/core/actions/action';
import { onGoBack } from '@app/core/device/on-go-back';
import { ScannerService } from '@app/core/device/scanner.service';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { load } from '@app/core/loading/load';
import { ChangeService } from '@app/core/loading/change.service';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ApplicationService } from '@app/core/session/application.service';
import { SessionRecords } from '@app/core/session/session-records.service';
import { UtilitiesService } from '@app/core/utilities/utilities.service';
import { ConversationPermission } from '@app/models/center/app-data';
import type { ChatUser } from '@app/models/chats/chat';
import { readNumber } from '@app/models/common/read';
import { DONE } from '@app/models/common/use-case-result';
import type { FoundUser } from '@app/models/users/found-user';
import { UserType } from '@app/models/users/user-type';
import { type ChatResult, ChatsService } from '@app/services/chats/chats.service';
import { UsersService } from '@app/services/users/users.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { TranslateService } from '@ngx-translate/core';
import { IonInput } from '@ionic/angular/ion-input';
import { firstValueFrom } from 'rxjs';
import { ChatFacesComponent } from '../chat-faces.component';
import { UserCardComponent } from './user-card.component';

const MIN_CHARACTERS = 3;

/** Puts together who takes part in a new conversation, and begins it. */
@Component({
  selector: 'app-new-chat',
  imports: [ChatFacesComponent, IonInput, SharedComponentsModule, UserCardComponent],
  templateUrl: './new-chat.page.html',
  styleUrls: ['../../../shared/forms/form-row.css', './new-chat.page.css'],
})
export class NewChatPage {
  private readonly changeService = inject(ChangeService);
  private readonly applicationService = inject(ApplicationService);
  private readonly chatsService = inject(ChatsService);
  private readonly dialogService = inject(DialogService);
  protected readonly routingService = inject(RoutingService);
  private readonly scannerService = inject(ScannerService);
  private readonly toasterService = inject(ToasterService);
  private readonly translateService = inject(TranslateService);
  private readonly usersService = inject(UsersService);

  private readonly member = inject(SessionRecords).member;
  protected readonly acceptsMessages = computed(() => this.member()?.privacySettings.allowMessages ?? false);

  protected readonly center = load({ ask: () => this.applicationService.getApplicationData(), once: true });
  private readonly isOnlyWithStaff = computed(
    () => this.center.value()?.createConversations === ConversationPermission.ONLY_WITH_ADMINS_OR_EMPLOYEES,
  );

  /** The member first. The page of participants removes from this very list. */
  protected readonly addedUsers = signal<ChatUser[]>([this.member()].filter((member) => !!member).map(toChatUser));

  protected readonly filterText = signal('');
  protected readonly users = load({
    params: () => (this.filterText().length >= MIN_CHARACTERS ? this.filterText() : undefined),
    ask: (text) => this.usersService.findUsers(text),
    once: true,
  });
  protected readonly results = computed(() =>
    (this.users.value() ?? [])
      .filter((user) => this.isAllowed(user))
      .map((user) => ({ user, isAdded: this.isAdded(user.idUser) })),
  );

  protected readonly canScan = !UtilitiesService.isWebPlatform();
  protected readonly isScanning = computed(() => ScannerService.scannerViewIsOpen);

  private readonly chats = () => this.chatsService.getMyChats();
  private readonly isShown = pageIsShown({
    onReturn: () => {
      this.filterText.set('');
      this.addedUsers.update((users) => [...users]);
    },
  });

  constructor() {
    GoogleAnalyticsService.trackRoute('New conversation');
    onGoBack(() => this.leave());
  }

  protected toggle(user: FoundUser): void {
    if (this.isAdded(user.idUser)) {
      this.addedUsers.update((users) => users.filter(({ idUser }) => idUser !== user.idUser));
    } else if (user.canBeAdded) {
      this.addedUsers.update((users) => [...users, toChatUser(user)]);
    } else {
      this.toasterService.showErrorMessage('cannot_add_user');
    }
  }

  protected readonly scan = action(async () => {
    const payload = await this.scannerService.startScanAndDecodeToken();
    if (!payload) return;
    const idUser = readNumber(payload['userId']);
    const user = idUser ? await firstValueFrom(this.usersService.getUser(idUser)) : undefined;
    if (user === null) return;
    const problem = user ? this.findProblem(user) : 'invalid_qr_code';
    if (problem) this.toasterService.showErrorMessage(problem);
    else this.addedUsers.update((users) => [...users, toChatUser(user!)]);
  });

  protected readonly create = action(async () => {
    const question = this.translateService.instant('newConversationConfirmation');
    if (!(await this.dialogService.showConfirmationMessage(question))) return;
    const users = this.addedUsers()
      .map(({ idUser }) => idUser)
      .join(', ');
    const result: ChatResult = await this.changeService.run({
      request: () => this.chatsService.createChat(users),
      look: this.chats,
      found: (now): ChatResult | null => {
        const idChat = this.chatsService.findChatOf(users, now);
        return idChat ? { ...DONE, idChat } : null;
      },
    });
    if (this.changeService.tell(result) && this.isShown()) this.routingService.goToMessage(result.idChat!, true);
  });

  protected async leave(): Promise<void> {
    if (this.isScanning()) await this.scannerService.stopScan();
    else await this.routingService.goToBackPage();
  }

  private findProblem(user: FoundUser): string {
    if (!this.isAllowed(user)) return 'only_admins_and_employees';
    if (!user.canBeAdded) return 'cannot_add_user';
    return this.isAdded(user.idUser) ? 'user_already_added' : '';
  }

  private isAllowed({ userType }: FoundUser): boolean {
    return !this.isOnlyWithStaff() || userType === UserType.ADMIN || userType === UserType.EMPLOYEE;
  }

  private isAdded(id: number): boolean {
    return this.addedUsers().some(({ idUser }) => idUser === id);
  }
}

function toChatUser({ avatar, fullName, idUser }: ChatUser): ChatUser {
  return { idUser, fullName, avatar };
}
