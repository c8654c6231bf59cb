import { inject, Service } from '@angular/core';
import { ApiRoutes } from '@app/core/api/api-routes';
import { AuthService } from '@app/core/api/auth.service';
import type { Chat, ChatSummary } from '@app/models/chats/chat';
import { buildChat, buildChatSummaries } from '@app/models/chats/chat.builder';
import { readNumber } from '@app/models/common/read';
import { replyData, withData } from '@app/models/common/reply-data';
import { DONE, NO_ANSWER, type Sent, type UseCaseResult } from '@app/models/common/use-case-result';
import { map, type Observable, Subject } from 'rxjs';

export interface ChatResult extends UseCaseResult {
  /** The new conversation. */
  idChat?: number;
}

/** The member's conversations. Reads give null without an answer. */
@Service()
export class ChatsService {
  private readonly apiRoutes = inject(ApiRoutes);
  private readonly authService = inject(AuthService);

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

  sendMessage(idChat: number, text: string): Promise<Sent> {
    const params = { id_conversation: idChat, message: text };
    return this.authService.send(this.apiRoutes.sendMessageUrl(), params, { errors: '', hasOwnLoader: true });
  }

  /** Takes the ids of all who take part, with ", " between them. */
  createChat(users: string): Promise<Sent<ChatResult>> {
    return this.authService.send(
      this.apiRoutes.createChatUrl(),
      { users },
      {
        errors: '',
        read: ({ data }) => {
          const idChat = readNumber(data?.conversation?.id_conversation);
          return idChat ? { ...DONE, idChat } : NO_ANSWER;
        },
      },
    );
  }

  /** The conversation of just these people. */
  findChatOf(users: string, chats: readonly ChatSummary[]): number | undefined {
    const sorted = (ids: unknown[]) => ids.map(String).sort().join();
    const wanted = sorted(users.split(', '));
    return chats.find(({ usersList }) => sorted(usersList.map(({ idUser }) => idUser)) === wanted)?.idChat;
  }
}
