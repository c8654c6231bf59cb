/*
 * Checks that what the builders make of a server reply survives being kept on the device: a record
 * is built, turned into JSON and back, and then restored by `CacheBuilder`. The table at the end
 * pairs an endpoint with a part of its reply and the function that restores it.
 */
import { TestBed } from '@angular/core/testing';
import { CacheBuilder } from '@app/core/storage/cache-builder.service';
import { type BuiltReply, expectSoundRecords, startStandIn } from '@app/testing/stand-in';
import { it } from 'vitest';
import { AppDataBuilder } from '../center/app-data.builder';
import { readRecord } from '../common/read';
import type { Reply } from '../common/reply';
import { UserDetailsBuilder } from './user-details.builder';

startStandIn();

/** What the device keeps must be readable there; a member whose record isn't is signed out. */
const kept = (record: object) => JSON.parse(JSON.stringify(record));
const restoreUser = (user: Reply) =>
  TestBed.inject(CacheBuilder).buildMyDetails(kept(UserDetailsBuilder.buildFromApi(user, false)));
const restoreCenter = (center: Reply) =>
  TestBed.inject(CacheBuilder).buildAppData(kept(new AppDataBuilder().buildFromApi(center)));
/**
 * Adapts a function for one record to the unknown value that the table hands over; where
 * `readRecord` finds no record, nothing is built.
 */
const one = (build: (entry: Reply) => unknown) => (value: unknown) => {
  const entry = readRecord(value);
  return entry && build(entry);
};

it.each<BuiltReply>([
  ['application/getApplication.php', {}, 'application', one(restoreCenter)],
  ['users/getUser.php', {}, 'user', one(restoreUser)],
  ['users/getEditableFields.php', {}, 'fields', (list) => restoreUser({ required_fields: list })],
])('%s gives a sound record with any one member missing or odd', expectSoundRecords);
