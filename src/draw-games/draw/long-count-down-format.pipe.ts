import { Pipe, type PipeTransform } from '@angular/core';

/** Hours, minutes and seconds that are left: "25 : 01 : 01". Days are written as hours. */
@Pipe({ name: 'kqLongCountDownFormat' })
export class LongCountDownFormatPipe implements PipeTransform {
  transform(milliseconds: number): string {
    const seconds = Math.floor(milliseconds / 1000);
    return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
      .map((part) => String(part).padStart(2, '0'))
      .join(' : ');
  }
}
