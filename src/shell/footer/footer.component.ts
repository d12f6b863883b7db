import { Component, inject, signal, ViewEncapsulation } from '@angular/core';
import { Router, RouterLink, type UrlTree } from '@angular/router';
import { OperatorConfigurationToken } from '../../core/configuration/tokens';
import { UrlConfiguration } from '../../core/configuration/url-configuration';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { AnchorComponent } from '../../shared/templates/anchor.component';
import { type FooterRow, informationRows, isOutside, sectionRows, splitContacts } from './footer-links';

/** The bottom of every page: contacts, the way to all pages, and what the law asks for. */
@Component({
  selector: 'kq-footer',
  imports: [AnchorComponent, I18nPipe, RouterLink],
  templateUrl: './footer.component.html',
  styleUrl: './footer.component.css',
  encapsulation: ViewEncapsulation.None,
})
export class FooterComponent {
  private readonly router = inject(Router);
  private readonly operator = inject(OperatorConfigurationToken);

  protected readonly columns = [
    { title: 'FOOTER.GENERAL', rows: this.withRoutes(informationRows(this.operator)) },
    { title: 'FOOTER.CATEGORIES', rows: this.withRoutes(sectionRows(this.operator)) },
  ];
  protected readonly contacts = splitContacts(this.operator.contacts);
  protected readonly minimumAge =
    this.operator.knowYourCustomerConfiguration?.customerAccessLimitationConfiguration?.minimumAgeRequired;
  protected readonly version = inject(UrlConfiguration).appVersion;
  protected readonly isOutside = isOutside;
  /** Whether the operator has put something into the row above the legal notice. */
  protected readonly hasAnchor = signal(false);

  onChangeAnchor(hasAnchor: boolean): void {
    this.hasAnchor.set(hasAnchor);
  }

  /** An outside address has no route: it opens in a new window. */
  private withRoutes(rows: FooterRow[]): (FooterRow & { route: UrlTree | null })[] {
    return rows.map((row) => ({ ...row, route: isOutside(row.link) ? null : this.router.parseUrl(row.link) }));
  }
}
