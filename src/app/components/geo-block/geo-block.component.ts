import { Component } from '@angular/core';

/** Says that the site cannot be used in the visitor's country. It depends on nothing: no texts, theme or session. */
@Component({ selector: 'kq-geo-block', templateUrl: './page/index.html' })
export class GeoBlockComponent {}
