import { Component } from '@angular/core';
import { ContentTemplatesModule } from '../../shared/templates/content-templates.module';

/** The operator's banners in the anchor "kit", which tests fill, and one of its pages. */
@Component({
  selector: 'kq-kit-templates',
  imports: [ContentTemplatesModule],
  host: { class: 'wide' },
  template: `
    <h2>Banners and contents</h2>
    <kq-anchor anchor="banner" />
    <kq-anchor anchor="sport-sidebar" multiple />
    <kq-anchor anchor="kit" multiple />
    <kq-content name="help" />
  `,
})
export class KitTemplatesComponent {}
