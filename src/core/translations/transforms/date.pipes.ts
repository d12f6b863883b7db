import { inject, Pipe, type PipeTransform } from '@angular/core';
import type { Observable } from 'rxjs';
import { WINDOW } from '../../browser/window';
import { daysBetween, nowUtc } from '../../dates/dates';
import { type DateInput, I18nService } from '../i18n.service';
import { FollowingPipe } from './following.pipe';

type MaybeDate = DateInput | null | undefined;

/** A date written by one of the service's streams. A new date object for the same instant changes nothing. */
abstract class DatePipe extends FollowingPipe {
  protected readonly i18n = inject(I18nService);

  protected write(date: MaybeDate, write: (date: DateInput) => Observable<string>): string {
    if (date === null || date === undefined || date === '') return '';
    return this.follow(date instanceof Date ? date.getTime() : date, () => write(date));
  }
}

/** Times depend on the visitor's own clock, which the server does not know. */
abstract class TimePipe extends DatePipe {
  private readonly onServer = inject(WINDOW) === null;

  protected writeTime(date: MaybeDate, placeholder: string, write: (date: DateInput) => Observable<string>): string {
    return this.onServer ? placeholder : this.write(date, write);
  }
}

/** "Today", "Tomorrow", else the date. */
@Pipe({ name: 'kqDate', pure: false })
export class KqDatePipe extends DatePipe implements PipeTransform {
  transform(date: MaybeDate): string {
    return this.write(date, (value) => {
      const days = daysBetween(new Date(value), nowUtc());
      if (days === 0) return this.i18n.translate('DATE.TODAY');
      if (days === 1) return this.i18n.translate('DATE.TOMORROW');
      return this.i18n.formatDate(value);
    });
  }
}

@Pipe({ name: 'kqDayDate', pure: false })
export class KqDayDatePipe extends DatePipe implements PipeTransform {
  transform(date: MaybeDate): string {
    return this.write(date, this.i18n.formatDate);
  }
}

@Pipe({ name: 'kqLongDate', pure: false })
export class KqLongDatePipe extends DatePipe implements PipeTransform {
  transform(date: MaybeDate, utc = false): string {
    return this.write(date, utc ? this.i18n.formatLongUtcDate : this.i18n.formatLongDate);
  }
}

@Pipe({ name: 'kqShortTextDate', pure: false })
export class KqShortTextDatePipe extends DatePipe implements PipeTransform {
  transform(date: MaybeDate): string {
    return this.write(date, this.i18n.formatShortTextDate);
  }
}

@Pipe({ name: 'kqMonthDate', pure: false })
export class KqMonthDatePipe extends DatePipe implements PipeTransform {
  transform(date: MaybeDate): string {
    return this.write(date, this.i18n.formatMonthDate);
  }
}

@Pipe({ name: 'kqTime', pure: false })
export class KqTimePipe extends TimePipe implements PipeTransform {
  transform(date: MaybeDate, long = false): string {
    return this.writeTime(date, '--:--', long ? this.i18n.formatLongTime : this.i18n.formatTime);
  }
}

@Pipe({ name: 'kqLongTime', pure: false })
export class KqLongTimePipe extends TimePipe implements PipeTransform {
  transform(date: MaybeDate): string {
    return this.writeTime(date, '--:--:--', this.i18n.formatLongTime);
  }
}

/** Minutes and seconds that are left. A countdown that has run out stands at zero. */
@Pipe({ name: 'kqCountDownFormat' })
export class KqCountDownFormatPipe implements PipeTransform {
  transform(milliseconds: number): string {
    const seconds = Math.floor(Math.max(milliseconds, 0) / 1000);
    return [Math.floor(seconds / 60) % 60, seconds % 60].map((part) => String(part).padStart(2, '0')).join(':');
  }
}
