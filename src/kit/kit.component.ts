import { NgComponentOutlet } from '@angular/common';
import { Component, inject, ViewEncapsulation } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { from, map } from 'rxjs';
import { OperatorConfigurationToken } from '../core/configuration/tokens';
import { I18nService } from '../core/translations/i18n.service';
import { kitSections } from './sections';

/** Every control in every state, to develop and test them. Not part of the site. */
@Component({
  selector: 'kq-kit',
  imports: [NgComponentOutlet],
  encapsulation: ViewEncapsulation.None,
  styleUrl: './kit.component.css',
  template: `
    <main class="kit">
      <header class="kit-head">
        <h1>Kit of parts</h1>
        @for (language of languages; track language) {
          <button type="button" class="chip" [class.active]="language === current()" (click)="speak(language)">
            {{ language }}
          </button>
        }
      </header>
      <div class="kit-cards">
        @for (section of kitSections; track section) {
          <ng-container *ngComponentOutlet="section" />
        }
        @for (section of recordSections(); track section) {
          <ng-container *ngComponentOutlet="section" />
        }
      </div>
    </main>
  `,
})
export class KitComponent {
  private readonly i18n = inject(I18nService);
  protected readonly languages = inject(OperatorConfigurationToken).localization.languages;
  protected readonly current = toSignal(this.i18n.languageChanged$);
  protected readonly kitSections = kitSections;
  protected readonly recordSections = toSignal(
    from(import('./sections/records')).pipe(map(({ recordSections }) => recordSections)),
  );

  protected speak(language: string): void {
    this.i18n.setLanguage(language).subscribe();
  }
}
