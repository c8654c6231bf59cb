/** What the member answered, as the server counts it. */
export enum RatingResponse {
  LIKE = 1,
  DISLIKE_WITH_TEXT = 2,
  DISLIKE_WITHOUT_TEXT = 3,
  REMIND_ME_LATER = 4,
  NO_RESPONSE = 5,
}

export interface RatingResult {
  ratingResponse: RatingResponse;
  /** The comment as typed. */
  negativeReview: string;
}
