import { Component, computed, inject, input } from '@angular/core';
import { EventCategoriesService } from '../../../core/catalogue/event-categories.service';
import { loadData } from '../../../core/loading/load-data';

/** The name of a sport or another product, as the catalogue has it. Nothing for one that it does not know. */
@Component({
  selector: 'kq-entrypoint-name',
  template: `{{ name() }}`,
})
export class EntrypointNameComponent {
  readonly entryPointId = input.required<number>();
  private readonly catalogue = inject(EventCategoriesService);
  private readonly all = loadData({ id: 'entrypoint-names', load: () => this.catalogue.getEntryPoints() });
  protected readonly name = computed(() => this.all.value()?.find(({ id }) => id === this.entryPointId())?.name);
}
