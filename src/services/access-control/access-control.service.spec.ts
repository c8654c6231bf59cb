/*
 * Checks when a door may be opened, what the member is told outside its hours and how the replies
 * of the server are taken. The date stands still at 09:30 while the door is open from 10:00 to
 * 11:00, and setOffset() shifts the centre's clock against it. Requests are answered by hand
 * through answer(), and the toaster and dialog show the outcome.
 */
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@app/core/feedback/dialog.service';
import { ApplicationService } from '@app/core/session/application.service';
import { AppData } from '@app/models/center/app-data';
import type { Reply } from '@app/models/common/reply';
import { answer, provideCore, signIn, toaster, until } from '@app/testing/core';
import { TranslateService } from '@ngx-translate/core';
import { firstValueFrom, of } from 'rxjs';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { AccessControlService } from './access-control.service';

const HOUR = 3_600_000;
/**
 * Without a zone the text is read as local time, so the hours hold wherever the tests run. The day
 * needs two digits to stay a valid date.
 */
const at = (time: string, day = 10) => new Date(`2027-03-${day}T${time}:00`);
const door = { id: 31, name: 'Entrance', allowedFrom: at('10:00'), allowedUntil: at('11:00') };

describe('a door', () => {
  const showMessage = vi.fn();
  const openDoor = (readers = [door]) => TestBed.inject(AccessControlService).openDoor(31, readers);

  beforeEach(() => {
    // Only the date is faked. Timeouts stay real, so waiting for a request can go on.
    vi.useFakeTimers({ now: at('09:30'), toFake: ['Date'] });
    TestBed.configureTestingModule({ providers: provideCore() });
    TestBed.inject(TranslateService).setTranslation('en', {
      youWillBeAbleToUseThisDoor: '%allowed_from% to %allowed_until%',
      youWillBeAbleToUseThisDoorOnDay: '%day%: %allowed_from% to %allowed_until%',
    });
    TestBed.inject(TranslateService).use('en');
    signIn();
    // The mock is shared by the tests, so the calls of the one before are cleared here.
    vi.spyOn(TestBed.inject(DialogService), 'showMessage').mockImplementation(showMessage.mockReset());
  });
  afterEach(() => void vi.useRealTimers());

  const setOffset = (msDiffBetweenLocalAndCenterTime: number) =>
    vi
      .spyOn(TestBed.inject(ApplicationService), 'getApplicationData')
      .mockReturnValue(of(AppData.of({ msDiffBetweenLocalAndCenterTime })));

  it('opens within its hours on the clock of the centre', async () => {
    // Local time minus the centre's is minus one hour: 09:30 here is 10:30 there, within the
    // hours. Without the offset the door would still be closed.
    setOffset(-HOUR);
    // Not awaited yet, as it can only end once the request below has been answered.
    const opening = openDoor();
    await until(() =>
      expect(answer('accessControl/openDoorByUser.php', { status: 200, data: { accessGrantedCode: 0 } })['id_reader']).toBe('31'),
    );
    await opening;
    expect(toaster.showSuccessMessage).toHaveBeenCalledWith('doorOpened');
  });

  it.each([
    [door, '10:00 to 11:00'],
    [{ ...door, allowedFrom: at('10:00', 11), allowedUntil: at('11:00', 11) }, 'tomorrow: 10:00 to 11:00'],
  ])('tells its hours outside of them', async (reader, text) => {
    setOffset(0);
    await openDoor([reader]);
    expect(showMessage).toHaveBeenCalledWith(text, 'information');
  });

  it('can be used until its last one closes', async () => {
    setOffset(0);
    const service = TestBed.inject(AccessControlService);
    // Closes at the very minute it is now, which already counts as closed. The other door has not
    // opened yet, but its end is still to come, and that is enough.
    const closing = { ...door, allowedUntil: at('09:30') };
    expect([await service.canIUseReaders([closing]), await service.canIUseReaders([closing, door])]).toEqual([false, true]);
  });

  it.each<[string, Reply | null, string[][]]>([
    ['refused for a reason', { status: 200, data: { accessGrantedCode: '-15' } }, [['maccess.access_granted_codes.-15']]],
    ['refused with an error', { status: 400, error: 3, data: { accessGrantedCode: 1 } }, [['']]],
    ['without data', { status: 200 }, [['']]],
    ['without an answer', null, []],
  ])('stays shut when it is %s', async (_, reply, toasts) => {
    const opening = firstValueFrom(TestBed.inject(AccessControlService).openDoorFromApi(31));
    // A refusal with status 400 in its body still travels as HTTP 200. Only the missing reply
    // comes as a 403, and for that case the error toasts are not checked.
    answer('accessControl/openDoorByUser.php', reply, reply ? 200 : 403);
    expect(await opening).toBe(false);
    if (reply) expect(toaster.showErrorMessage.mock.calls).toEqual(toasts);
    expect(toaster.showSuccessMessage).not.toHaveBeenCalled();
  });
});
