import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { I18nPipe } from '../../core/translations/transforms/i18n.pipe';
import { HorseracingStreamingBase } from '../stream/horse-race-streaming-base';
import { HorseracingVideoPlayerComponent } from '../stream/horse-race-video-player.component';
import { menuEntries } from './menu-entries';

/** The section's pages and its live film, beside each page on wide screens. */
@Component({
  selector: 'kq-horse-racing-menu',
  imports: [HorseracingVideoPlayerComponent, I18nPipe, RouterLink, RouterLinkActive],
  template: `
    <nav class="card" [attr.aria-label]="'NAV.HORSERACING' | i18n">
      <ul>
        @for (entry of entries; track entry.link) {
          <li>
            <a
              class="row"
              [routerLink]="entry.link"
              routerLinkActive="is-active"
              ariaCurrentWhenActive="page"
              [routerLinkActiveOptions]="{ exact: true }"
            >
              <i class="icon" [class]="entry.icon" aria-hidden="true"></i>{{ entry.text | i18n }}
              <i class="icon kq-full-right-arrow" aria-hidden="true"></i>
            </a>
          </li>
        }
      </ul>
      @if (isStreamingAvailable) {
        <button
          type="button"
          class="row live-tv"
          [attr.aria-pressed]="isVideoPlayerVisible()"
          (click)="showVideoPlayer()"
        >
          <i class="icon kq-tv" aria-hidden="true"></i>{{ 'MENU.HORSERACING.LIVETV' | i18n }}
        </button>
      }
    </nav>
    <kq-horseracing-video-player (closePlayer)="closeVideoPlayer()" />
  `,
  styleUrls: ['../../shared/widgets/menu-row.css', './side-menu.css'],
})
export class HorseRacingMenuComponent extends HorseracingStreamingBase {
  protected readonly entries = menuEntries(this.operator);
}
