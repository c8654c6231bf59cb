import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet, type Routes } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';

/** The groups of the gallery, each in a file of its own. */
const groups: Routes = [
  { path: 'theme', title: 'Theme', loadComponent: () => import('./kit-theme.component').then((m) => m.KitThemeComponent) },
  {
    path: 'buttons',
    title: 'Buttons',
    loadComponent: () => import('./kit-buttons.component').then((m) => m.KitButtonsComponent),
  },
  { path: 'cards', title: 'Cards', loadComponent: () => import('./kit-cards.component').then((m) => m.KitCardsComponent) },
  {
    path: 'controls',
    title: 'Controls',
    loadComponent: () => import('./kit-controls.component').then((m) => m.KitControlsComponent),
  },
  {
    path: 'headers',
    title: 'Headers',
    loadComponent: () => import('./kit-headers.component').then((m) => m.KitHeadersComponent),
  },
  { path: 'rows', title: 'Rows', loadComponent: () => import('./kit-rows.component').then((m) => m.KitRowsComponent) },
  { path: 'sheets', title: 'Sheets', loadComponent: () => import('./kit-sheets.component').then((m) => m.KitSheetsComponent) },
  { path: 'forms', title: 'Forms', loadComponent: () => import('./kit-forms.component').then((m) => m.KitFormsComponent) },
  {
    path: 'pickers',
    title: 'Pickers',
    loadComponent: () => import('./kit-pickers.component').then((m) => m.KitPickersComponent),
  },
  { path: 'lists', title: 'Lists', loadComponent: () => import('./kit-lists.component').then((m) => m.KitListsComponent) },
  {
    path: 'long-list',
    title: 'Long list',
    loadComponent: () => import('./kit-long-list.component').then((m) => m.KitLongListComponent),
  },
  { path: 'modals', title: 'Modals', loadComponent: () => import('./kit-modals.component').then((m) => m.KitModalsComponent) },
  {
    path: 'feedback',
    title: 'Feedback',
    loadComponent: () => import('./kit-feedback.component').then((m) => m.KitFeedbackComponent),
  },
];

/** Every part of the interface kit in its states. Only development builds have it. */
@Component({
  selector: 'app-kit',
  imports: [IonContent, RouterLink, RouterLinkActive, RouterOutlet],
  template: `
    <ion-content>
      <nav>
        @for (group of groups; track group.path) {
          <a routerLinkActive="active" [routerLink]="['/kit', group.path]">{{ group.title }}</a>
        }
        <a routerLink="/kit/details">A details page</a>
      </nav>
      <router-outlet />
    </ion-content>
  `,
  styles: `
    nav {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
      padding: var(--space-4);
    }

    a {
      padding: var(--space-3) var(--space-4);
      border-radius: var(--radius-full);
      background: var(--color-surface);
      color: var(--color-primary);
      font-size: var(--text-sm);
      font-weight: var(--weight-medium);
      text-decoration: none;
    }

    .active {
      background: var(--color-primary);
      color: var(--color-on-primary);
    }
  `,
})
export class KitPage {
  protected readonly groups = groups;
}

export const KitPageModule: Routes = [
  { path: 'details', loadComponent: () => import('./kit-details.component').then((m) => m.KitDetailsComponent) },
  { path: '', component: KitPage, children: [{ path: '', pathMatch: 'full', redirectTo: 'theme' }, ...groups] },
];
