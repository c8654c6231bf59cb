/*
 * Shows shared controls side by side in several sizes, borders and states. Constant lists feed the
 * images and the segments, while two signals hold what a tap can change. `tab` is bound both ways
 * to all three segments, so a choice in one moves the others, and `scans` decides whether the
 * scanner exists at all.
 */
import { Component, signal } from '@angular/core';
import type { CustomImgBorder } from '@app/shared/components/controls/custom-img-border';
import type { CustomImgSize } from '@app/shared/components/controls/custom-img-size';
import { CustomImgComponent } from '@app/shared/components/controls/custom-img.component';
import { CustomSegmentComponent } from '@app/shared/components/controls/custom-segment.component';
import { CustomSpinnerComponent } from '@app/shared/components/controls/custom-spinner.component';
import { ScannerComponent } from '@app/shared/components/controls/scanner.component';
import { TimeCircleComponent } from '@app/shared/components/controls/time-circle.component';
import { CustomColorButtonComponent } from '@app/shared/components/buttons/custom-color-button.component';
import { GetHoursMinutesSecondsPipe } from '@app/shared/pipes/dates/get-hours-minutes-seconds.pipe';
import { KitExampleComponent } from './kit-example.component';

/**
 * The time circles get each number twice: as milliseconds for the circle and through the pipe for
 * the text. Of 600 seconds in full, 450 is three quarters, 60 a tenth, and 0 the end. Among the
 * images, a link to a file that is not there and no link at all are two separate cases.
 */
@Component({
  selector: 'kit-controls',
  imports: [
    CustomColorButtonComponent,
    CustomImgComponent,
    CustomSegmentComponent,
    CustomSpinnerComponent,
    GetHoursMinutesSecondsPipe,
    KitExampleComponent,
    ScannerComponent,
    TimeCircleComponent,
  ],
  template: `
    <kit-example name="custom-img: sizes" [inline]="true">
      @for (size of sizes; track size) {
        <custom-img link="/assets/images/center-background.png" [altText]="size" [size]="size" />
      }
    </kit-example>
    <kit-example name="custom-img: borders, white, shadow, contained, broken, missing" [inline]="true">
      @for (border of borders; track border) {
        <custom-img link="/assets/images/center-background.png" [border]="border" size="large" />
      }
      <custom-img link="/assets/logo/header.png" [boxShadow]="true" [contained]="true" size="large" [whiteFilled]="true" />
      <custom-img link="/assets/not-there.png" size="large" />
      <custom-img size="large" />
    </kit-example>
    <kit-example name="custom-segment">
      <custom-segment [segmentButtonItems]="tabs" [(selectedTab)]="tab" />
      <custom-segment [segmentButtonItems]="tabs.slice(0, 2)" [(selectedTab)]="tab" />
      <custom-segment [segmentButtonItems]="longTabs" [(selectedTab)]="tab" />
      <p>Selected: {{ tab() }}</p>
    </kit-example>
    <kit-example name="custom-spinner"><custom-spinner /></kit-example>
    <kit-example name="time-circle" [inline]="true">
      @for (seconds of [600, 450, 60, 0]; track seconds) {
        <time-circle style="width: 10rem" [durationInMilliSeconds]="600_000" [currentMilliSeconds]="1000 * seconds">
          <small>paga en</small>
          <strong>{{ seconds | getHoursMinutesSeconds }}</strong>
        </time-circle>
      }
    </kit-example>
    <kit-example name="scanner">
      <custom-color-button text="Open" (buttonClick)="scans.set(true)" />
      @if (scans()) {
        <scanner (click)="scans.set(false)" />
      }
    </kit-example>
  `,
})
export class KitControlsComponent {
  /**
   * Each name also serves as the alternative text of its image. The loop tracks by the name
   * itself, so none may appear twice.
   */
  protected readonly sizes: CustomImgSize[] = [
    'extra_small',
    'smaller',
    'small',
    'normal',
    'large',
    'larger',
    'extra_large',
    'huge',
  ];
  protected readonly borders: CustomImgBorder[] = ['no', 'black', 'secondary_custom_color', 'white', 'grey'];
  /**
   * Starts at 0, an id that all three segments have. Choosing 2 leaves the shortened segment
   * without a matching tab, since `slice(0, 2)` keeps only the ids 0 and 1.
   */
  protected readonly tab = signal<number | undefined>(0);
  /**
   * False takes the scanner out of the page and does not just hide it, so each opening creates a
   * new one.
   */
  protected readonly scans = signal(false);
  /**
   * The ids match those in `tabs` because both lists share one selection. The counts have one, two
   * and three digits, to show how the badge grows beside a long word.
   */
  protected readonly longTabs = [
    { id: 0, text: 'pendientes', badgeCount: 12 },
    { id: 1, text: 'penalizaciones', badgeCount: 3 },
    { id: 2, text: 'recibos', badgeCount: 128 },
  ];
  /**
   * Covers a tab with no count, one with 3 and one with 0, as a missing count and a zero are
   * different inputs.
   */
  protected readonly tabs = [
    { id: 0, text: 'próximas' },
    { id: 1, text: 'pasadas', badgeCount: 3 },
    { id: 2, text: 'canceladas', badgeCount: 0 },
  ];
}
