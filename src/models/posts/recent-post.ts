/** A picture address that contains it stands for no picture. */
export const POST_NO_IMAGE_MARKER = 'noimg.jpg';

/** One of the centre's latest posts. */
export interface RecentPost {
  id: number;
  title: string;
  image: string;
  date: string;
}
