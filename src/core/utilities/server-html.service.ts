import { inject, Service } from '@angular/core';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import DOMPurify from 'dompurify';

const VIDEO_HOST = 'www.youtube.com';
const VIDEO_SHORT_HOST = 'youtu.be';
const VIDEO_EMBED_ADDRESS = `https://${VIDEO_HOST}/embed/`;
const VIDEO_ID_MARKERS = new RegExp(`vi/|v%3D|v=|/v/|${VIDEO_SHORT_HOST.replaceAll('.', '\\.')}/|/embed/|/e/`);

/** Makes the markup that centres write fit for a page. Apart from `UtilitiesService`, since the start needs none of it. */
@Service()
export class ServerHtmlService {
  private readonly sanitizer = inject(DomSanitizer);

  /** Rewrites the addresses of embedded videos so that they play inside a page. Gives a whole document. */
  correctYoutubeVideoFormat(html: string): string {
    const page = new DOMParser().parseFromString(html, 'text/html');
    for (const frame of page.querySelectorAll('iframe[src]')) {
      const videoId = frame.getAttribute('src')!.split(VIDEO_ID_MARKERS)[1];
      if (videoId) frame.setAttribute('src', VIDEO_EMBED_ADDRESS + videoId);
    }
    return page.documentElement.outerHTML;
  }

  /** Markup without scripts, handlers and frames, but for those of the video site. */
  clean(html: string): string {
    const body = DOMPurify.sanitize(this.correctYoutubeVideoFormat(html), {
      ADD_TAGS: ['iframe'],
      ADD_ATTR: ['allow', 'allowfullscreen', 'frameborder', 'target'],
      FORBID_ATTR: ['srcdoc'],
      RETURN_DOM: true,
    })!;
    for (const frame of body.querySelectorAll('iframe')) {
      if (!frame.src.startsWith(VIDEO_EMBED_ADDRESS)) frame.remove();
    }
    for (const link of body.querySelectorAll('[target]')) link.setAttribute('rel', 'noopener');
    return body.innerHTML;
  }

  convertStringToHtml(html: string): SafeHtml {
    return this.sanitizer.bypassSecurityTrustHtml(this.clean(html));
  }
}
