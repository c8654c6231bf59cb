import { inject, Service } from '@angular/core';
import { ApiMethod } from '@app/core/api/api.enumerations';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import { ACTION_NEEDED_ERROR } from '@app/core/api/error-handle.service';
import { ToasterService } from '@app/core/feedback/toaster.service';
import type { Chat, ChatSummary } from '@app/models/chats/chat';
import { buildChat, buildChatSummaries } from '@app/models/chats/chat.builder';
import { readNumber } from '@app/models/common/read';
import type { Reply } from '@app/models/common/reply';
import { replyData, withData } from '@app/models/common/reply-data';
import { replyError } from '@app/models/common/reply-error';
import { map, type Observable, Subject } from 'rxjs';

/** The member's conversations. Reads give null without an answer. */
@Service()
export class ChatsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);
  private readonly toasterService = inject(ToasterService);

  /** The id of a conversation whose new message arrived as a push: an open conversation loads itself again. */
  static readonly updateConversationSubject = new Subject<number>();

  getMyChats(): Observable<ChatSummary[] | null> {
    return this.authService
      .callAsMember(this.apiRoutes.getChatsUrl())
      .pipe(map(withData((data) => buildChatSummaries(data['conversations']))));
  }

  getChat(idChat: number): Observable<Chat | null> {
    return this.authService.callAsMember(this.apiRoutes.getChatUrl(), { id_conversation: idChat }).pipe(
      map((reply) => {
        const conversation = replyData(reply)?.['conversation'];
        return conversation ? buildChat(conversation) : null;
      }),
    );
  }

  /** Null without an answer: the message may have been sent. */
  sendMessage(idChat: number, text: string): Observable<boolean | null> {
    return this.authService
      .callAsMember(this.apiRoutes.sendMessageUrl(), { id_conversation: idChat, message: text }, ApiMethod.POST, true)
      .pipe(map((reply) => reply && this.isAccepted(reply)));
  }

  /**
   * Takes the ids of all who take part, with ", " between them. Gives the id of the new conversation, false when the server refuses
   * it, or null without an answer: then it may have begun.
   */
  createChat(users: string): Observable<number | false | null> {
    return this.authService
      .changeAsMember(this.apiRoutes.createChatUrl(), { users })
      .pipe(
        map((reply) => reply && this.isAccepted(reply) && (readNumber(reply['data']?.conversation?.id_conversation) || null)),
      );
  }

  /** The conversation of just these people. */
  findChatOf(users: string, chats: readonly ChatSummary[]): number | undefined {
    const sorted = (ids: unknown[]) => ids.map(String).sort().join();
    const wanted = sorted(users.split(', '));
    return chats.find(({ usersList }) => sorted(usersList.map(({ idUser }) => idUser)) === wanted)?.idChat;
  }

  private isAccepted(reply: Reply): boolean {
    const error = replyError(reply);
    if (error !== undefined && error !== ACTION_NEEDED_ERROR) this.toasterService.showErrorMessage();
    return error === undefined;
  }
}
