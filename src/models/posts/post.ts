import { DataRecord } from '../common/data-record';

/** A picture address that contains it stands for no picture. */
const POST_NO_IMAGE_MARKER = 'noimg.jpg';

/** One of the centre's latest posts, as a card shows it. */
export class RecentPost extends DataRecord {
  readonly id: number = 0;
  readonly title: string = '';
  readonly image: string = '';
  readonly date: string = '';

  hasImage(): boolean {
    return this.image !== '' && !this.image.includes(POST_NO_IMAGE_MARKER);
  }
}

/** A whole post. */
export class Post extends RecentPost {
  readonly htmlContent: string = '';
}
