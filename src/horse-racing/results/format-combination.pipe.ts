import { Pipe, type PipeTransform } from '@angular/core';

/** The parts of a combination, which stand with blanks between them. */
@Pipe({ name: 'formatCombination' })
export class FormatCombinationPipe implements PipeTransform {
  transform(combination: string): string[] {
    return combination.split(' ');
  }
}
