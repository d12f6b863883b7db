import { Component } from '@angular/core';

/** What a help page holds, one below the other. */
@Component({
  selector: 'kq-horseracing-about-content',
  template: `<ng-content />`,
  styles: `
    @layer components {
      :host {
        display: grid;
        gap: var(--gutter);
      }
    }
  `,
})
export class HorseracingAboutContentComponent {}
