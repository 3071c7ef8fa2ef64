import { DOCUMENT, inject, Injectable, type Provider } from '@angular/core';
import { EVENT_MANAGER_PLUGINS, EventManagerPlugin } from '@angular/platform-browser';
import { hearOfWork } from '../../backend/under-way';
import { controlAt } from '../../look/presses/controls';
import { keepAtWork } from '../../look/presses/work';

declare const Zone: {
  current: {
    get(key: string): unknown;
    fork(spec: { name: string; properties: Record<string, unknown> }): {
      run<T>(work: () => T): T;
    };
  };
};

const PRESS = 'press';
/** What begins so many milliseconds later, with nothing going on before it, is no longer the press’s own. */
const FOLLOWS = 5000;

interface Press {
  control: Element;
  /** Until when what begins belongs to it. */
  until: number;
}

/**
 * Knows of every control what its last press is asking of the backend, however many steps that takes: what a handler
 * awaits and does then runs in the press's own zone. Until it is done, the control takes no second press.
 */
@Injectable()
class PressWork extends EventManagerPlugin {
  constructor() {
    super(inject(DOCUMENT));
    hearOfWork((work) => {
      const press = Zone.current.get(PRESS) as Press | undefined;
      if (!press || performance.now() > press.until) return;
      press.until = Infinity;
      const end = () => (press.until = performance.now() + FOLLOWS);
      work.then(end, end);
      keepAtWork(press.control, work);
    });
  }

  supports(event: string): boolean {
    return event === 'click' || event === 'submit';
  }

  addEventListener(
    element: HTMLElement,
    name: string,
    handler: (event: Event) => unknown,
    options?: AddEventListenerOptions,
  ): () => void {
    const listen = (event: Event) => {
      const control = event instanceof SubmitEvent ? event.submitter : controlAt(event.target);
      if (!control) return handler(event);
      const press: Press = { control, until: performance.now() + FOLLOWS };
      return Zone.current.fork({ name: PRESS, properties: { [PRESS]: press } }).run(() => handler(event));
    };
    element.addEventListener(name, listen, options);
    return () => element.removeEventListener(name, listen, options);
  }
}

export const pressWork: Provider = { provide: EVENT_MANAGER_PLUGINS, useClass: PressWork, multi: true };
