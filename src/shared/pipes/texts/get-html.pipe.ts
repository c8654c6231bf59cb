import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { SafeHtml } from '@angular/platform-browser';
import { UtilitiesService } from '@app/core/utilities/utilities.service';

/** Server HTML, made safe, for `[innerHTML]`. */
@Pipe({ name: 'getHtml' })
export class GetHtmlPipe implements PipeTransform {
  private readonly utilitiesService = inject(UtilitiesService);

  transform(html: string | null | undefined): SafeHtml {
    return this.utilitiesService.convertStringToHtml(html ?? '');
  }
}
