import type { Routes } from '@angular/router';

export const profileRoutes: Routes = [
  {
    path: 'user-profile',
    title: 'user_profile',
    loadComponent: () => import('./home/profile.page').then((m) => m.ProfilePage),
  },
  {
    path: 'user-profile/security',
    title: 'security',
    loadComponent: () => import('./security/security.page').then((m) => m.SecurityPage),
  },
  {
    path: 'user-profile/edit-profile',
    title: 'edit_profile',
    data: { hasFooter: false },
    loadComponent: () => import('./edit/edit-profile.page').then((m) => m.EditProfilePage),
  },
  {
    path: 'user-profile/privacy-settings',
    title: 'mmobile.privacity',
    data: { hasFooter: false },
    loadComponent: () => import('./privacy/privacy-settings.page').then((m) => m.PrivacySettingsPage),
  },
  {
    path: 'user-profile/communication-settings',
    title: 'communication_preferences',
    data: { hasFooter: false },
    loadComponent: () => import('./communication/communication-settings.page').then((m) => m.CommunicationSettingsPage),
  },
  {
    path: 'user-profile/documents',
    title: 'documents',
    loadComponent: () => import('./documents/documents.page').then((m) => m.DocumentsPage),
  },
  {
    path: 'user-profile/documents/document-info',
    title: 'documents',
    loadComponent: () => import('./documents/document-info.page').then((m) => m.DocumentInfoPage),
  },
  {
    path: 'user-profile/delete-account',
    title: 'delete_my_account',
    data: { hasFooter: false },
    loadComponent: () => import('./delete-account/delete-account.page').then((m) => m.DeleteAccountPage),
  },
];
