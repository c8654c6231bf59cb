import { inject, Service } from '@angular/core';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import DOMPurify from 'dompurify';

const VIDEO_HOST = 'www.youtube.com';
const VIDEO_SHORT_HOST = 'youtu.be';
const VIDEO_EMBED_ADDRESS = `https://${VIDEO_HOST}/embed/`;
/** Forms could send what the member types to another site; style sheets would apply to the whole app. */
const FORBIDDEN_TAGS = ['button', 'form', 'input', 'select', 'style', 'textarea'];
const VIDEO_ID_MARKERS = new RegExp(`vi/|v%3D|v=|/v/|${VIDEO_SHORT_HOST.replaceAll('.', '\\.')}/|/embed/|/e/`);

/** Sanitises HTML of the centre. Separate from `UtilitiesService`, because the start of the app does not need it. */
@Service()
export class ServerHtmlService {
  private readonly sanitizer = inject(DomSanitizer);

  /** Rewrites the URLs of videos so that they can be embedded. Returns a whole HTML document. */
  correctYoutubeVideoFormat(html: string): string {
    const page = new DOMParser().parseFromString(html, 'text/html');
    for (const frame of page.querySelectorAll('iframe[src]')) {
      const videoId = frame.getAttribute('src')!.split(VIDEO_ID_MARKERS)[1];
      if (videoId) frame.setAttribute('src', VIDEO_EMBED_ADDRESS + videoId);
    }
    return page.documentElement.outerHTML;
  }

  /**
   * Removes scripts, event handlers, forms, style sheets and frames, except those of the video site. Layout containment keeps
   * the markup inside its own box, whatever its inline styles say.
   */
  clean(html: string): string {
    const body = DOMPurify.sanitize(this.correctYoutubeVideoFormat(html), {
      ADD_TAGS: ['iframe'],
      ADD_ATTR: ['allow', 'allowfullscreen', 'frameborder', 'target'],
      FORBID_ATTR: ['srcdoc'],
      FORBID_TAGS: FORBIDDEN_TAGS,
      RETURN_DOM: true,
    })!;
    for (const frame of body.querySelectorAll('iframe')) {
      if (!frame.src.startsWith(VIDEO_EMBED_ADDRESS)) frame.remove();
    }
    // A table can't be narrower than its words.
    for (const table of body.querySelectorAll('table:not(table table)')) {
      table.outerHTML = `<div style="overflow-x: auto">${table.outerHTML}</div>`;
    }
    for (const link of body.querySelectorAll('[target]')) link.setAttribute('rel', 'noopener');
    const markup = body.innerHTML.trim();
    return markup && `<section style="contain: content; overflow-clip-margin: 4px">${markup}</section>`;
  }

  convertStringToHtml(html: string): SafeHtml {
    return this.sanitizer.bypassSecurityTrustHtml(this.clean(html));
  }
}
