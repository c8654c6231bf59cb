import { inject, Service } from '@angular/core';
import { type RouterStateSnapshot, TitleStrategy } from '@angular/router';
import { UtilitiesService } from '../utilities/utilities.service';

/** Sets the browser title from the title of the route, which is a translation key. */
@Service()
export class PageTitleStrategy extends TitleStrategy {
  private readonly utilitiesService = inject(UtilitiesService);

  override updateTitle(snapshot: RouterStateSnapshot): void {
    this.utilitiesService.setBrowserTitle(this.buildTitle(snapshot) ?? '');
  }
}
