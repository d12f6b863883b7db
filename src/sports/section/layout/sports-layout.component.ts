import { Component, inject } from '@angular/core';
import { RouterOutlet } from '@angular/router';
import { ReplaySubject, switchMap } from 'rxjs';
import { BetSlipService } from '../../../bet-slip/bet-slip.service';
import { OperatorConfigurationToken } from '../../../core/configuration/tokens';
import { type PageWithPush, wishesOf } from '../../../core/live/page-with-push';
import { BetCategoryType } from '../../../core/wire/enumerations';
import { DesktopEventCategoriesNavigationComponent } from '../../catalogue/menu/desktop-event-categories-navigation.component';
import { SportSidebarComponent } from '../sidebar/sport-sidebar.component';

/** A page of the sports section, between the menu of the sports and the bet slip. */
@Component({
  selector: 'kq-sports-layout',
  imports: [DesktopEventCategoriesNavigationComponent, RouterOutlet, SportSidebarComponent],
  templateUrl: './sports-layout.component.html',
  styleUrl: './sports-layout.component.css',
})
export class SportsLayoutComponent implements PageWithPush {
  protected readonly eventTabs = inject(OperatorConfigurationToken).customization?.['sports-homepage']?.eventTabs;
  private readonly page = new ReplaySubject<unknown>(1);
  private readonly wishes$ = this.page.pipe(switchMap(wishesOf));

  constructor() {
    inject(BetSlipService).changeCurrentBetCategory(BetCategoryType.SportsFixedOdds);
  }

  getSubscription(): typeof this.wishes$ {
    return this.wishes$;
  }

  protected onActivate(page: unknown): void {
    this.page.next(page);
  }
}
