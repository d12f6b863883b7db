import { Component, ViewEncapsulation } from '@angular/core';

/** The looks that all views of the bet slip share. They reach into each other, so none of the views can own them. */
@Component({
  selector: 'kq-slip-looks',
  template: '',
  encapsulation: ViewEncapsulation.None,
  styleUrls: [
    '../styles/slip.css',
    '../styles/slip-line.css',
    '../styles/sums.css',
    '../styles/placed.css',
  ],
})
export class SlipLooksComponent {}
