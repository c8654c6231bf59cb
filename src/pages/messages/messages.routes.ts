import type { Routes } from '@angular/router';

export const messagesRoutes: Routes = [
  {
    path: 'user-profile/messages',
    title: 'conversations',
    loadComponent: () => import('./list/my-chats.page').then((m) => m.MyChatsPage),
  },
  {
    path: 'user-profile/messages/messages',
    title: 'conversation',
    data: { hasFooter: false },
    loadComponent: () => import('./conversation/messages.page').then((m) => m.MessagesPage),
  },
  {
    path: 'user-profile/messages/new-chat',
    title: 'newConversation',
    data: { hasFooter: false },
    loadComponent: () => import('./new-chat/new-chat.page').then((m) => m.NewChatPage),
  },
  {
    path: 'user-profile/messages/users-on-chat',
    title: 'users_on_chat',
    data: { hasFooter: false },
    loadComponent: () => import('./new-chat/users-on-chat.page').then((m) => m.UsersOnChatPage),
  },
];
