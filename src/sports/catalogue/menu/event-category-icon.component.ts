import { Component, computed, input } from '@angular/core';

const FLAGS = 'assets/flags/countries/';
/** Flags that the catalogue calls by a name of its own. */
const FILES: Readonly<Record<string, string>> = {
  en: 'gb-eng',
  eng: 'gb-eng',
  wales: 'gb-wls',
  scotland: 'gb-sct',
  northern_ireland: 'gb-nir',
  chinese_tapei: 'tw',
  bhutan: 'bt',
  snd: 'xx',
};

/** The picture of a category, or the flag of its country. Operators' themes know it by the class of the flag. */
@Component({
  selector: 'kq-event-category-icon',
  template: `
    @if (isPicture()) {
      <img alt="Flag" loading="lazy" [src]="iconUrl()" />
    } @else if (file(); as file) {
      <img class="flag {{ iconUrl() }}" alt="" loading="lazy" [src]="file" />
    } @else {
      <i class="flag"></i>
    }
  `,
  styles: `
    @layer components {
      :host {
        flex: none;
        display: inline-grid;
        place-items: center;
        inline-size: 1.125rem;
      }
      img,
      .flag {
        inline-size: 1.125rem;
        block-size: 0.8125rem;
        border-radius: 2px;
        object-fit: cover;
      }
      img {
        box-shadow: 0 0 0 1px var(--line);
      }
    }
  `,
})
export class EventCategoryIconComponent {
  readonly iconUrl = input<string>();

  protected readonly isPicture = computed(() => !!this.iconUrl()?.startsWith('http'));
  protected readonly file = computed(() => {
    const code = this.iconUrl()?.trim().split(/\s+/)[0];
    return code && `${FLAGS}${encodeURIComponent(FILES[code] ?? code.toLowerCase())}.svg`;
  });
}
