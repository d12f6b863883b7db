import type { Fixture } from './calendar.ts';
import type { Course } from './play/course.ts';
import { playSets } from './play/set-play.ts';
import { playTimed } from './play/timed-play.ts';
import { randomFrom } from './random.ts';

/** A fixture with everything that happens in it, played when somebody first asks. */
export class Match {
  readonly fixture: Fixture;
  readonly seed: number;
  private played: Course | undefined;

  constructor(fixture: Fixture, seed: number) {
    this.fixture = fixture;
    this.seed = seed;
  }

  get id(): number {
    return this.fixture.id;
  }

  get course(): Course {
    if (!this.played) {
      const random = randomFrom(this.seed, this.id);
      const play = this.fixture.league.model.kind === 'sets' ? playSets : playTimed;
      this.played = play(this.fixture, random);
    }
    return this.played;
  }
}
