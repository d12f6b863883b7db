import { Component, ViewEncapsulation } from '@angular/core';

/** Says that the site cannot be used in the visitor's country. It depends on nothing: no texts, theme or session. */
@Component({
  selector: 'kq-geo-block',
  template: `<h1>ACCESS FORBIDDEN</h1>
    <p>The website can not be accessed in your country</p>`,
  encapsulation: ViewEncapsulation.Emulated,
})
export class GeoBlockComponent {}
