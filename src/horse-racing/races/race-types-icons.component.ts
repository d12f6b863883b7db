import { Component, computed, input } from '@angular/core';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { HorseRacingRaceCategoryType } from '../../core/wire/enumerations';
import { HorseracingRacecategorytypeIconComponent } from './race-category-icon.component';

/** The kinds of race of a meeting, each once. */
@Component({
  selector: 'kq-horseracing-racetypes-icons',
  imports: [HorseracingRacecategorytypeIconComponent, I18nPipe],
  template: `
    @for (type of distinctedTypes(); track type) {
      <kq-horseracing-racecategorytype-icon
        role="img"
        [type]="type"
        [attr.aria-label]="'HORSERACING.CATEGORY.' + type | i18n"
        [title]="'HORSERACING.CATEGORY.' + type | i18n"
      />
    }
  `,
  styles: `
    @layer components {
      :host {
        display: flex;
        gap: 0.375rem;
        color: var(--text-muted);
      }
    }
  `,
})
export class HorseracingRacetypesIconsComponent {
  readonly types = input<readonly HorseRacingRaceCategoryType[]>([]);
  protected readonly distinctedTypes = computed(() =>
    [...new Set(this.types())].filter((type) => type !== HorseRacingRaceCategoryType.Unknown),
  );
}
