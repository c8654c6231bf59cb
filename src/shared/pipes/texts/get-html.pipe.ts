/*
 * Leaves the conversion to `ServerHtmlService`, handing it an empty string for null or undefined.
 * Being pure, it converts again only when the text changes.
 */
import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { SafeHtml } from '@angular/platform-browser';
import { ServerHtmlService } from '@app/core/utilities/server-html.service';

/** Server HTML, made safe, for `[innerHTML]`. */
@Pipe({ name: 'getHtml' })
export class GetHtmlPipe implements PipeTransform {
  private readonly serverHtmlService = inject(ServerHtmlService);

  transform(html: string | null | undefined): SafeHtml {
    return this.serverHtmlService.convertStringToHtml(html ?? '');
  }
}
