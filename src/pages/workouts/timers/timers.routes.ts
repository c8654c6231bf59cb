/*
 * Maps the timer chooser and the four timers to lazily loaded pages. The four share TimerPage and
 * differ by the timerType in their route data.
 */
import type { Route, Routes } from '@angular/router';
import { WodTimerType } from './wod-timer-type';

/**
 * Passing "amrap" gives the path user-profile/wod-timer/amrap, with the footer switched off as on
 * the chooser.
 */
const timer = (path: string, title: string, timerType: WodTimerType): Route => ({
  path: `user-profile/wod-timer/${path}`,
  title,
  data: { hasFooter: false, timerType },
  loadComponent: () => import('./timer.page').then((m) => m.TimerPage),
});

export const timersRoutes: Routes = [
  {
    path: 'user-profile/wod-timer',
    title: 'wod_timer',
    data: { hasFooter: false },
    loadComponent: () => import('./wod-timer.page').then((m) => m.WodTimerPage),
  },
  timer('for-time', 'mnarrowcast.for_time', WodTimerType.FOR_TIME),
  timer('amrap', 'amrap', WodTimerType.AMRAP),
  timer('emom', 'emom', WodTimerType.EMOM),
  timer('tabata', 'mnarrowcast.tabata', WodTimerType.TABATA),
];
