import { Service } from '@angular/core';
import { readList, readNumber, readRecord, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { Benchmark, ResultFormat } from './benchmark';
import { compareResults } from './compare-results';
import { WhiteboardResult, WodDetails } from './wod-details';

/** Turns the reply of a workout's results into a board, and ranks it. */
@Service()
export class WodDetailsBuilder {
  buildWodDetails(data: Reply): WodDetails {
    return WodDetails.of({
      name: readText(data['name']),
      benchmarksInfo: readList(data['wod_whiteboard']).map((item) => {
        const benchmark = buildBenchmark(readRecord(item['benchmark']) ?? {});
        const whiteboard = readList(item['whiteboard']).map(buildResult);
        const myResult = readRecord(item['currentUserResult']);
        return {
          benchmark,
          whiteboard:
            benchmark.resultFormat === ResultFormat.TEXT ? whiteboard : whiteboard.sort(compareResults(benchmark.resultFormat)),
          ...(myResult && { myResult: buildResult(myResult) }),
        };
      }),
    });
  }
}

function buildBenchmark(row: Reply): Benchmark {
  return Benchmark.of({
    id: readNumber(row['id']),
    name: readText(row['name']),
    resultFormat: row['result_format'] ?? undefined,
    video: readText(row['video']),
    description: readText(row['description']),
    descriptionHtml: readText(row['description_html']),
  });
}

function buildResult(row: Reply): WhiteboardResult {
  const user = readRecord(row['user']);
  return WhiteboardResult.of({
    intensity: readText(row['intensity']),
    result: readText(row['result']),
    resultUnit: readText(row['result_unit']),
    tieBreak: readNumber(row['tie_break']),
    user: { id: readNumber(user?.['id']), name: readText(user?.['name']), avatar: readText(user?.['avatar']) },
    notes: readText(row['notes']),
  });
}
