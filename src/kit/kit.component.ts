import { NgComponentOutlet } from '@angular/common';
import { Component } from '@angular/core';
import { kitSections } from './sections';

/** Every control in every state, to develop and test them. Not part of the site. */
@Component({
  selector: 'kq-kit',
  imports: [NgComponentOutlet],
  template: `
    <h1>Kit of parts</h1>
    @for (section of kitSections; track section) {
      <ng-container *ngComponentOutlet="section" />
    }
  `,
})
export class KitComponent {
  protected readonly kitSections = kitSections;
}
