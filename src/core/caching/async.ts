import { merge, type Observable } from 'rxjs';

const triggerProperties = new WeakMap<object, (string | symbol)[]>();

/** Marks a property that holds a stream: its class's `Async` loaders run on each of its emissions. */
export function AsyncTrigger(): PropertyDecorator {
  return (prototype, property) => {
    triggerProperties.set(prototype, [...(triggerProperties.get(prototype) ?? []), property]);
  };
}

type Loading = Record<string | symbol, unknown> & { ngOnDestroy?: () => void };

/** A loader that runs again on every emission of the class's triggers, until the object is destroyed. */
export function Async(): MethodDecorator {
  return ((prototype: object, _name: string | symbol, descriptor: TypedPropertyDescriptor<LoadMethod>) => {
    const load = descriptor.value!;
    descriptor.value = function (this: Loading, ...values: unknown[]) {
      const properties = triggersOf(prototype);
      if (!properties.length) {
        console.warn('Async decorator used with no trigger');
        load.apply(this, values);
        return;
      }
      const running = merge(...properties.map((property) => this[property] as Observable<unknown>)).subscribe(() =>
        load.apply(this, values),
      );
      const destroy = this.ngOnDestroy?.bind(this);
      if (!destroy) console.error('Async decorator used on a class without ngOnDestroy');
      this.ngOnDestroy = () => {
        running.unsubscribe();
        destroy?.();
      };
    };
  }) as MethodDecorator;
}

type LoadMethod = (...values: unknown[]) => void;

/** The triggers of a class and of those it extends. */
function triggersOf(prototype: object | null): (string | symbol)[] {
  if (!prototype) return [];
  return [
    ...triggersOf(Object.getPrototypeOf(prototype) as object | null),
    ...(triggerProperties.get(prototype) ?? []),
  ];
}
