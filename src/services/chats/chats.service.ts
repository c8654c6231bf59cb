import { Service } from '@angular/core';
import { Subject } from 'rxjs';

@Service()
export class ChatsService {
  /** The id of a conversation whose new message arrived as a push: an open conversation loads itself again. */
  static readonly updateConversationSubject = new Subject<number>();
}
