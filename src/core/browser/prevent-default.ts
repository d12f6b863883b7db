import { EventPhase } from '@angular/core/primitives/event-dispatch';

/**
 * Keeps the browser from acting on the event by itself. What customers do before the page is hydrated reaches the views
 * later: there `event.preventDefault()` throws, and whatever stands after it is never done.
 */
export function preventDefault(event: Event): void {
  if (event.eventPhase !== EventPhase.REPLAY) event.preventDefault();
}
