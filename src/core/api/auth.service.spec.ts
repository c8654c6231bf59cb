import { TestBed } from '@angular/core/testing';
import { environment } from '@app/environments/environment';
import { answer, provideCore, signIn } from '@app/testing/core';
import { expect, it } from 'vitest';
import { asAuthor, AuthService } from './auth.service';

it("reads the member's ids when the request is sent, also for its address", () => {
  TestBed.configureTestingModule({ providers: provideCore() });
  signIn();
  const bookings = TestBed.inject(AuthService).callAsMember(({ idUser }) => `${environment.apiUrl}bookings/${idUser}`, asAuthor);
  signIn({ idUser: 4, username: 'leo' });
  bookings.subscribe();
  expect(answer('bookings/4', {})).toMatchObject({ id_application: '7', id_user: '4', action_by: '4' });
});
