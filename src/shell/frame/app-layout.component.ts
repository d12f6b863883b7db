import { Component } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { PopinHostComponent } from '../../shared/popins/popin-host/popin-host.component';

/** The frame of every page. Each section is shown in its main outlet. */
@Component({
  selector: 'kq-layout',
  imports: [PopinHostComponent, RouterOutlet],
  template: `
    <header class="header"><router-outlet name="search" /><router-outlet name="betslipicon" /></header>
    <router-outlet name="subheader" />
    <main id="main-outlet"><router-outlet /></main>
    <kq-popin-host />
  `,
})
export class AppLayoutComponent {}
