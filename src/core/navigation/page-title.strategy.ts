import { inject, Service } from '@angular/core';
import { type RouterStateSnapshot, TitleStrategy } from '@angular/router';
import { UtilitiesService } from '../utilities/utilities.service';

/** Names the browser's tab after the title of the route, which is the key of a text. */
@Service()
export class PageTitleStrategy extends TitleStrategy {
  private readonly utilitiesService = inject(UtilitiesService);

  override updateTitle(snapshot: RouterStateSnapshot): void {
    this.utilitiesService.setBrowserTitle(this.buildTitle(snapshot) ?? '');
  }
}
