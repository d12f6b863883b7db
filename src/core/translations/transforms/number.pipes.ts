import { inject, Pipe, type PipeTransform } from '@angular/core';
import { OddsFormatService } from '../../odds/odds-format.service';
import { I18nService } from '../i18n.service';
import { FollowingPipe } from './following.pipe';

/** An absent amount keeps the text of the last one. */
@Pipe({ name: 'kqCurrency', pure: false })
export class KqCurrencyPipe extends FollowingPipe implements PipeTransform {
  private readonly i18n = inject(I18nService);
  private last?: number;

  transform(amount: number | null | undefined, withSymbol = false): string {
    this.last = amount ?? this.last;
    const shown = this.last;
    return shown === undefined ? '' : this.follow(shown, () => this.i18n.formatCurrency(shown, withSymbol));
  }
}

/** Without decimals, unless they are asked for. */
@Pipe({ name: 'kqNumber', pure: false })
export class KqNumberPipe extends FollowingPipe implements PipeTransform {
  private readonly i18n = inject(I18nService);

  transform(value: number | null | undefined, withDecimals = false, digits?: string): string {
    if (value === null || value === undefined) return '';
    return this.follow(value, () => this.i18n.formatNumber(value, withDecimals, digits));
  }
}

@Pipe({ name: 'kqPercent' })
export class KqPercentPipe implements PipeTransform {
  private readonly i18n = inject(I18nService);

  transform(value: number | string): string {
    return this.i18n.formatPercent(value);
  }
}

/** Decimal odds in the customer's format. */
@Pipe({ name: 'oddsFormat', pure: false })
export class OddsFormatPipe extends FollowingPipe implements PipeTransform {
  private readonly odds = inject(OddsFormatService);

  transform(odds: number | null | undefined): string {
    if (odds === null || odds === undefined) return '';
    return this.follow(odds, () => this.odds.convertOdds(odds));
  }
}
