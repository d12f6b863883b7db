import { Pipe, type PipeTransform } from '@angular/core';
import type { BetLine } from '../model/bet-line';
import { selectionText } from './line-state';

/** The numbers of a line as one short text. */
@Pipe({ name: 'kqSelection' })
export class SelectionPipe implements PipeTransform {
  transform(line: BetLine): string {
    return selectionText(line);
  }
}
