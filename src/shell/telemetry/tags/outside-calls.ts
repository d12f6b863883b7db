/* The outside scripts take over what was called before they came, and expect the very argument objects of the calls. */
/* eslint-disable prefer-rest-params */

/** A function that keeps its calls in the list until the outside script reads it. */
export function keepCalls(calls: unknown[]): (...values: unknown[]) => void {
  return function () {
    calls.push(arguments);
  };
}

/** The function that an outside script completes: it passes its calls on once the script has set `callMethod`. */
export interface TakenOver {
  (...values: unknown[]): void;
  callMethod?: (...values: unknown[]) => void;
  push: TakenOver;
  loaded: boolean;
  queue: unknown[];
  version?: string;
}

export function untilTakenOver(): TakenOver {
  const call = function (...values: unknown[]) {
    if (call.callMethod) call.callMethod(...values);
    else call.queue.push(arguments);
  } as TakenOver;
  return Object.assign(call, { push: call, loaded: true, queue: [] });
}
