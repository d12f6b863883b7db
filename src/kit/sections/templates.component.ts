import { Component } from '@angular/core';
import { ContentTemplatesModule } from '../../shared/templates/content-templates.module';

/** The operator's banners in the anchor "kit", which tests fill, and one of its pages. */
@Component({
  selector: 'kq-kit-templates',
  imports: [ContentTemplatesModule],
  template: `
    <section class="card" aria-label="Banners">
      <h2>Banners and contents</h2>
      <kq-anchor anchor="banner" />
      <kq-anchor anchor="sport-sidebar" multiple />
      <kq-anchor anchor="kit" multiple />
      <kq-content name="help" />
    </section>
  `,
  styles: '@layer components { .card { display: grid; gap: var(--space-4); padding: var(--space-4); } }',
})
export class KitTemplatesComponent {}
