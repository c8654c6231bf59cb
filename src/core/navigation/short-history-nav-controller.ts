import { inject, Injectable } from '@angular/core';
import { NavigationCancel, NavigationEnd, NavigationError, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { filter, firstValueFrom, map } from 'rxjs';
import { countStepsTo, countStepsToPageBefore } from './tab-history';

/**
 * Going back to the page before is a step back in the browser's history too, where it is known that this leads there. A new entry
 * would make the browser's own back button return to the page that was just left.
 */
@Injectable({ providedIn: 'root' })
export class ShortHistoryNavController extends NavController {
  private readonly events = inject(Router).events;

  private isPopping = false;
  private stepBack: Promise<boolean> | null = null;

  override async pop(): Promise<boolean> {
    if (this.stepBack) return this.stepBack;
    this.isPopping = true;
    const popped = super.pop();
    this.isPopping = false;
    return popped;
  }

  override navigateBack(...[url, options]: Parameters<NavController['navigateBack']>): Promise<boolean> {
    if (this.stepBack) return this.stepBack;
    // A step back in the history brings its old state along.
    const hasNewState = !this.isPopping && options?.state;
    const steps = hasNewState ? 0 : countStepsTo(String(url));
    return steps ? this.goBackBy(steps, options?.animation) : super.navigateBack(url, options);
  }

  /** After a refresh the stack holds only the page itself: the one before is known to the browser alone. */
  async popFromHistory(): Promise<boolean> {
    if (this.stepBack) return this.stepBack;
    const steps = countStepsToPageBefore();
    return steps > 0 && this.goBackBy(steps);
  }

  private goBackBy(steps: number, animation?: Parameters<NavController['setDirection']>[3]): Promise<boolean> {
    this.stepBack = firstValueFrom(
      this.events.pipe(
        filter((event) => [NavigationEnd, NavigationCancel, NavigationError].some((end) => event instanceof end)),
        map((event) => event instanceof NavigationEnd),
      ),
    ).finally(() => (this.stepBack = null));
    this.setDirection('back', true, 'back', animation);
    history.go(-steps);
    return this.stepBack;
  }
}
