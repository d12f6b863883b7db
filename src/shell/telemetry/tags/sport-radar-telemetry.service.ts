import { inject, Injectable } from '@angular/core';
import { take } from 'rxjs';
import { CustomerAuthService } from '../../../auth/session/customer-auth.service';
import { WINDOW } from '../../../core/browser/window';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import type { TelemetryTag } from '../telemetry-tag';
import { type SportRadarCommand, sportRadarCommand } from './sport-radar-commands';
import { TagScripts } from './tag-scripts';

interface SportRadarGlobals {
  srtmCommands?: SportRadarCommand[];
}

/** The Sportradar tag manager reads its commands from a global list. */
@Injectable({ providedIn: 'root' })
export class SportRadarTelemetryService implements TelemetryTag {
  private readonly page = inject(WINDOW) as SportRadarGlobals;
  private readonly customers = inject(CustomerAuthService);
  private readonly operator = inject(OperatorConfigurationToken);

  constructor() {
    this.page.srtmCommands ??= [];
    const { clientId } = this.operator.telemetryConfiguration!.sportRadar!;
    inject(TagScripts).add('sportRadar', `/dist/tag-manager.js?id=${encodeURIComponent(clientId)}`, {
      beforeFirstScript: true,
      attributes: { 'data-srtmn': 'srtmCommands' },
    });
  }

  trackEvent(name: string, data: Record<string, unknown>): void {
    this.customers.me$.pipe(take(1)).subscribe((customer) => {
      const context = { userId: customer?.id, currency: this.operator.currency.symbol };
      const command = sportRadarCommand(name, data, context);
      if (command) this.page.srtmCommands?.push(command);
    });
  }
}
