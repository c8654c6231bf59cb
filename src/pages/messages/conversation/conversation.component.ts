import {
  Component,
  computed,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
  afterRenderEffect,
  ChangeDetectorRef,
  type ElementRef,
  viewChild,
  DestroyRef,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ToasterService } from '@app/core/feedback/toaster.service';
import { ChangeService } from '@app/core/loading/change.service';
import { load } from '@app/core/loading/load';
import { pageIsShown } from '@app/core/navigation/page-is-shown';
import { RoutingService } from '@app/core/navigation/routing.service';
import { ModalController } from '@app/core/overlays/modal-controller';
import { SessionRecords } from '@app/core/session/session-records.service';
import { centerNow } from '@app/core/time/center-now';
import { DatesService } from '@app/core/time/dates.service';
import { Chat, type ChatMessage } from '@app/models/chats/chat';
import { ResponseStatus } from '@app/models/common/enumerations';
import { parseDate } from '@app/models/common/parse-date';
import { DONE, type Sent } from '@app/models/common/use-case-result';
import { ActivitiesService } from '@app/services/activities/activities.service';
import { ChatsService } from '@app/services/chats/chats.service';
import { UsersService } from '@app/services/users/users.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { filter } from 'rxjs';
import { DraftsService, MessageOnItsWay } from './drafts.service';
import { MessageCardComponent } from './message-card.component';
import { stayAtEnd } from './stay-at-end';

/** How many messages are rendered at first, and again each time that the member comes near the oldest of them. */
const MESSAGES_AT_ONCE = 40;

/** The servers take no more characters at once. */
const LONGEST_MESSAGE = 1500;

/** One conversation: its messages by day, and below them the field for a new one. Another conversation needs a new component. */
@Component({
  selector: 'conversation',
  imports: [IonSpinner, MessageCardComponent, SharedComponentsModule],
  templateUrl: './conversation.component.html',
  styleUrl: './conversation.component.css',
})
export class ConversationComponent {
  private readonly activitiesService = inject(ActivitiesService);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly changeService = inject(ChangeService);
  private readonly chatsService = inject(ChatsService);
  private readonly datesService = inject(DatesService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly draftsService = inject(DraftsService);
  private readonly modalController = inject(ModalController);
  protected readonly routingService = inject(RoutingService);
  private readonly toasterService = inject(ToasterService);
  private readonly usersService = inject(UsersService);

  readonly idChat = input.required<number>();
  readonly canIWrite = input(true);
  /** The session whose people talk here. */
  readonly idActivityCalendar = input<number>();

  /** After each load. */
  readonly chatData = output<Chat>();

  protected readonly chat = load({ params: () => this.idChat(), ask: (idChat) => this.chatsService.getChat(idChat), live: true });

  private readonly member = inject(SessionRecords).member;
  protected readonly acceptsMessages = computed(() => this.member()?.privacySettings.allowMessages ?? false);
  /** Who hides their name may read what the people of a session write, and no more. */
  private readonly isNameless = computed(
    () => this.idActivityCalendar() !== undefined && !this.member()?.privacySettings.showName,
  );
  protected readonly mayOnlyRead = computed(() => !this.acceptsMessages() || this.isNameless());

  protected readonly longestMessage = LONGEST_MESSAGE;
  protected readonly draft = computed(() => this.draftsService.getDraft(this.idChat()));
  private readonly messages = computed(() => {
    const chat = this.chat.value();
    const sent = this.draft().onItsWay();
    return sent && chat && !sent.isIn(chat) ? [...chat.messages, sent.message] : (chat?.messages ?? []);
  });

  private readonly days = computed(() => {
    const names = new Map(this.chat.value()?.users.map(({ idUser, fullName }) => [idUser, fullName]));
    let position = 0;
    return splitByDay(this.messages()).map((messages) => ({
      id: position,
      title: this.datesService.getChatFormatDateTime(messages[0]!.timestamp),
      messages: messages.map((message, index) => ({
        position: position++,
        message,
        isOnItsWay: message === this.draft().onItsWay()?.message,
        name: names.get(message.idUser) ?? '',
        isFollowing: message.idUser === messages[index - 1]?.idUser,
      })),
    }));
  });

  private readonly mostRendered = signal(MESSAGES_AT_ONCE);
  protected readonly firstRendered = computed(() => Math.max(0, this.messages().length - this.mostRendered()));
  protected readonly renderedDays = computed(() =>
    this.days()
      .map((day) => ({ ...day, messages: day.messages.filter(({ position }) => position >= this.firstRendered()) }))
      .filter(({ messages }) => messages.length),
  );
  /** Reaches from the oldest rendered message down to where older ones are needed. */
  private readonly beginning = viewChild<ElementRef<HTMLElement>>('beginning');

  private readonly end = stayAtEnd();
  private readonly isShown = pageIsShown();

  constructor() {
    const count = computed(() => this.messages().length);
    effect(() => {
      if (count()) this.end.goTo();
    });

    effect(() => {
      const chat = this.chat.value();
      if (chat) untracked(() => this.chatData.emit(chat));
    });

    const isLoaded = computed(() => this.chat.value() !== undefined);
    effect(() => {
      if (isLoaded()) untracked(() => void this.warnOnce());
    });

    afterRenderEffect((onCleanup) => {
      const beginning = this.beginning()?.nativeElement;
      if (!beginning || !this.firstRendered()) return;
      const observer = new IntersectionObserver((changes) => {
        if (!changes.at(-1)!.isIntersecting) return;
        this.end.holdWhile(() => {
          this.mostRendered.update((count) => count + MESSAGES_AT_ONCE);
          this.changeDetector.detectChanges();
        });
      });
      observer.observe(beginning);
      onCleanup(() => observer.disconnect());
    });

    ChatsService.updateConversationSubject
      .pipe(
        // What is loaded counts as read. A page below another one loads when the member returns to it.
        filter((idChat) => idChat === this.idChat() && this.isShown()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.chat.reload());
  }

  /** Also while the conversation loads: it stays open after changes made elsewhere. */
  protected async send(): Promise<void> {
    const [before, draft, idUser] = [this.chat.value(), this.draft(), this.member()?.idUser];
    const text = draft.text().slice(0, LONGEST_MESSAGE);
    if (!before || idUser === undefined || draft.onItsWay() || !text.trim()) return;
    // The server writes the time of the centre.
    const timestamp = this.datesService.getYearMonthDateTimestamp(centerNow());
    const sent = new MessageOnItsWay({ idUser, text, timestamp }, before);
    draft.send(sent);
    // Empties the field before the next key: that would bring the sent text back.
    this.changeDetector.detectChanges();
    const change = this.chat.change(
      () => this.request(text),
      (now) => (sent.isIn(now) ? DONE : null),
      true,
    );
    const result = await change.catch((error: unknown) => {
      // Without a connection the question whether to look again may not open.
      draft.takeBack(sent);
      throw error;
    });
    if (result.success === ResponseStatus.SUCCESS) {
      const now = this.chat.value()!;
      if (!sent.isIn(now)) this.chat.set(Chat.of({ ...now, messages: [...now.messages, sent.message] }));
      draft.onItsWay.set(null);
      return;
    }
    draft.takeBack(sent);
    if (result.success !== ResponseStatus.API_ERROR) return;
    draft.isNotSent.set(!result.isTold);
    const isAway = this.destroyRef.destroyed || !this.isShown();
    if (!result.canRetry) this.changeService.tell(result);
    else if (isAway && !result.isTold) this.toasterService.showErrorMessage('message_waits');
  }

  private request(text: string): Promise<Sent> {
    const idSession = this.idActivityCalendar();
    return idSession === undefined
      ? this.chatsService.sendMessage(this.idChat(), text)
      : this.activitiesService.sendMessage(idSession, text);
  }

  private async warnOnce(): Promise<void> {
    if (!this.isNameless() || this.usersService.getPrivacyWarningShown()) return;
    const { PrivacyWarningModal } = await import('@app/shared/modals/notices/privacy-warning.modal');
    const modal = await this.modalController.create({ component: PrivacyWarningModal, titleKey: 'see_coach_messages' });
    await modal.present();
    await modal.onDidDismiss();
    // The focus returns to the button that led here, and the page with it.
    this.end.goTo();
  }
}

/** In the order in which they came. A message whose time nobody can read stays with the one before. */
function splitByDay(messages: readonly ChatMessage[]): ChatMessage[][] {
  const days: ChatMessage[][] = [];
  let lastDay: string | undefined;
  for (const message of messages) {
    const date = parseDate(message.timestamp);
    const day = Number.isNaN(date.getTime()) ? lastDay : date.toDateString();
    if (days.length && day === lastDay) days.at(-1)!.push(message);
    else days.push([message]);
    lastDay = day;
  }
  return days;
}
