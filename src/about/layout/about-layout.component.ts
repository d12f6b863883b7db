import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';

/** The frame of the section: it keeps its pages clear of the edges. */
@Component({
  selector: 'kq-layout',
  imports: [RouterOutlet],
  template: `<router-outlet />`,
  styles: `
    @layer components {
      :host {
        display: block;
        max-inline-size: 1240px;
        margin-inline: auto;
        padding: var(--gutter);
      }
    }
  `,
})
export class AboutLayoutComponent {}
