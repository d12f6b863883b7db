import { Injectable } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

/** Whether the bottom navigation bar is shown. Games that need the room hide it. */
@Injectable({ providedIn: 'root' })
export class NavBarService {
  private readonly active = new BehaviorSubject(true);
  readonly navBarActive$ = this.active.asObservable();

  setNavBarActive(active: boolean): void {
    this.active.next(active);
  }
}
