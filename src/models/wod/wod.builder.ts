import { Service } from '@angular/core';
import { readFlag, readList, readNumber, readText } from '../common/read';
import type { Reply } from '../common/reply';
import { Benchmark, ResultFormat } from './benchmark';
import { Wod } from './wod';

/** Turns the reply of one workout into its record. */
@Service()
export class WodBuilder {
  buildWod(row: Reply): Wod {
    return Wod.of({
      id: readNumber(row['id_wod']),
      name: readText(row['name']),
      activityName: readText(row['activity_name']),
      date: readText(row['date']),
      benchmarks: this.buildBenchmarks(row['benchmarks']),
      belongsToCompetition: readFlag(row['belongs_to_competition']),
      skillStrengthType: row['skill_strength_type'],
      skillStrengthHtml: readText(row['skill_strength']),
      warmUpHtml: readText(row['warm_up']),
      cashOutHtml: readText(row['cash_out']),
      instructions: readText(row['instructions']),
    });
  }

  buildBenchmarks(rows: unknown): Benchmark[] {
    return readList(rows).map((row) =>
      Benchmark.of({
        id: readNumber(row['id_benchmark']),
        name: readText(row['name']),
        result: readResult(row),
        resultFormat: row['result_format'] ?? undefined,
        resultUnit: row['result_unit'] || null,
        completed: readFlag(row['completed'] ?? true),
        hasTieBreak: readFlag(row['has_tie_break_criterion']),
        tieBreak: readNumber(row['tie_break']),
        verifiedBy: readText(row['verified_by']),
        verifiedTimestamp: readText(row['verified_timestamp']),
        description: readText(row['description']),
        descriptionHtml: readText(row['description_html']),
        intensity: row['intensity'] || null,
        notes: readText(row['notes']),
        privacy: readFlag(row['privacy']),
      }),
    );
  }
}

/** The number 0 stands for no result; written as a text it is one. */
function readResult({ result, result_format: format }: Reply): number | string {
  if (!result) return '';
  return format === ResultFormat.TEXT ? String(result) : readNumber(result);
}
