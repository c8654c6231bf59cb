/*
 * Compares the stored level with two known values and translates the rest as "other", null and
 * undefined included. Rx and Scaled read the same in all languages; the translated case is why the
 * pipe is impure.
 */
import { inject, Injectable, Pipe, type PipeTransform } from '@angular/core';
import { BenchmarkIntensity } from '@app/models/wod/benchmark';
import { TranslateService } from '@ngx-translate/core';

/** The level at which a benchmark was done. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'intensityText', pure: false })
export class IntensityTextPipe implements PipeTransform {
  private readonly translateService = inject(TranslateService);

  transform(intensity: string | null | undefined): string {
    if (intensity === BenchmarkIntensity.RX) return 'Rx';
    return intensity === BenchmarkIntensity.SC ? 'Scaled' : this.translateService.instant('other');
  }
}
