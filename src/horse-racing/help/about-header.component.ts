import { Component } from '@angular/core';

/** The title of a help page. */
@Component({
  selector: 'kq-horseracing-about-header',
  template: `<h1><ng-content /></h1>`,
  styles: `
    @layer components {
      h1 {
        font-size: var(--text-xl);
        text-align: center;
        text-wrap: balance;
      }
    }
  `,
})
export class HorseracingAboutHeaderComponent {}
