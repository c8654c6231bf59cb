import { type BuiltReply, expectSoundRecords, startStandIn } from '@app/testing/stand-in';
import { it } from 'vitest';
import { readRecord } from '../common/read';
import { WodBuilder } from './wod.builder';
import { WodDetailsBuilder } from './wod-details.builder';

startStandIn();

it.each<BuiltReply>([
  ['wods/getUserWod.php', { id_wod: 702 }, 'wod', (row) => new WodBuilder().buildWod(readRecord(row) ?? {})],
  [
    'wods/getWodWhiteboard.php',
    { id_wod: 702 },
    'wod_whiteboard',
    (rows) => new WodDetailsBuilder().buildWodDetails({ wod_whiteboard: rows }),
  ],
])('%s gives a sound record with any one member missing or odd', expectSoundRecords);
