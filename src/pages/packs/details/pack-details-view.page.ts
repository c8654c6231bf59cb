import { Component, computed, effect, inject } from '@angular/core';
import { load } from '@app/core/loading/load';
import { GoogleAnalyticsService } from '@app/core/monitoring/google-analytics.service';
import { pageState } from '@app/core/navigation/page-state';
import { RoutingService } from '@app/core/navigation/routing.service';
import { PacksService } from '@app/services/packs/packs.service';
import { SharedComponentsModule } from '@app/shared/shared-components.module';
import { PackBookingCardComponent } from './pack-booking-card.component';
import { PosItemCardComponent } from './pos-item-card.component';

/** One pack before it is booked: for how many, how long, and what it includes. */
@Component({
  selector: 'app-pack-details-view',
  imports: [PackBookingCardComponent, PosItemCardComponent, SharedComponentsModule],
  templateUrl: './pack-details-view.page.html',
  styles: `
    .products {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      gap: var(--space-3);
    }
  `,
})
export class PackDetailsViewPage {
  private readonly packService = inject(PacksService);
  private readonly routingService = inject(RoutingService);

  private readonly state = pageState('idPack');
  protected readonly pack = load({ params: () => this.state()?.idPack, ask: (id) => this.packService.getPack(id), once: true });

  constructor() {
    const name = computed(() => this.pack.value()?.name);
    effect(() => {
      if (name()) GoogleAnalyticsService.trackRoute(`Pack - ${name()}`);
    });
  }

  protected goToPackSteps(idPack: number): void {
    this.routingService.goToPackSteps(idPack);
  }
}
