import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { LoggedSessionService } from '@app/core/session/logged-session.service';
import { FeatureFlagsService } from '@app/core/updates/feature-flags.service';
import type { UserDetails } from '@app/models/accounts/user-details';
import { answer, provideCore, settle, signIn } from '@app/testing/core';
import { ScriptedDevice } from '@app/testing/device';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { RatingAndReviewsService } from './rating-and-reviews.service';
import { RatingResponse } from './rating-response';

const MINUTE = 60_000;

function setUp({ platform = 'android' as const, user = {} as Partial<UserDetails>, undoneFlags = [] as string[] }) {
  vi.useFakeTimers({ toFake: ['performance'] });
  const open = vi.fn().mockResolvedValue(undefined);
  TestBed.configureTestingModule({ providers: provideCore({ platform }, { provide: DialogService, useValue: { open } }) });
  signIn({ displayReview: true, ...user });
  TestBed.inject(FeatureFlagsService).setUndoneFeatureFlags(undoneFlags);
  return { open, service: TestBed.inject(RatingAndReviewsService) };
}

describe('the question how the member likes the app', () => {
  afterEach(() => void vi.useRealTimers());

  it.each([
    ['in a browser', { platform: 'web' as never }, MINUTE],
    ['of the demo account', { user: { username: 'demo' } }, MINUTE],
    ['who has just come', {}, MINUTE - 1],
    ['while the feature is off', { undoneFlags: ['Ratings and reviews'] }, MINUTE],
    ['while nobody knows the features', { undoneFlags: ['error_on_load'] }, MINUTE],
    ['whom the server spares', { user: { displayReview: false } }, MINUTE],
  ])('is not put to a member %s', async (_, state, wait) => {
    const { open, service } = setUp(state);
    vi.advanceTimersByTime(wait);
    await service.openRatingAndReviewsDialog();
    expect(open).not.toHaveBeenCalled();
    TestBed.inject(HttpTestingController).verify();
  });

  it.each([
    ['a like', { ratingResponse: RatingResponse.LIKE, negativeReview: '' }, { response_type: '1' }, 1],
    [
      'a comment',
      { ratingResponse: RatingResponse.DISLIKE_WITH_TEXT, negativeReview: 'x' },
      { response_type: '2', review_text: 'x' },
      0,
    ],
    ['a tap outside', undefined, { response_type: '4' }, 0],
  ])('sends %s, and asks the store only for a like', async (_, result, expected, reviews) => {
    const { open, service } = setUp({});
    open.mockResolvedValue(result);
    vi.spyOn(TestBed.inject(LoggedSessionService), 'reloadUserDetailsData').mockResolvedValue(true);
    vi.advanceTimersByTime(MINUTE);
    const asking = service.openRatingAndReviewsDialog();
    await settle();
    const { review_text, response_type } = answer('review', { status: 200 });
    await asking;
    expect({ response_type, review_text }).toEqual({ review_text: undefined, ...expected });
    expect(TestBed.inject(ScriptedDevice).askedReviews).toBe(reviews);
  });

  it('leaves the store alone when the answer did not arrive', async () => {
    const { open, service } = setUp({});
    open.mockResolvedValue({ ratingResponse: RatingResponse.LIKE, negativeReview: '' });
    vi.advanceTimersByTime(MINUTE);
    const asking = service.openRatingAndReviewsDialog();
    await settle();
    answer('review', null, 500);
    await asking;
    expect(TestBed.inject(ScriptedDevice).askedReviews).toBe(0);
  });
});
