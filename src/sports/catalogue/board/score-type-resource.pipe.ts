import { Pipe, type PipeTransform } from '@angular/core';
import { FollowingPipe } from '../../../core/translations/transforms/following.pipe';

/** The head of a period's column on a score board. */
@Pipe({ name: 'kqScoreTypeResource', pure: false })
export class ScoreTypeResourcePipe extends FollowingPipe implements PipeTransform {
  transform(type: string, long = false): string {
    return this.follow(type, () => this.i18n.translateSync(`SCORETYPE.${type}${long ? '.Long' : ''}`), long);
  }
}
