import { promiseOf } from './controls';

interface Work {
  /** What the control promised when it was pressed. */
  promise: string;
  begun: number;
  open: number;
}

const works = new WeakMap<Element, Work>();

/**
 * What a press has set off goes on: until it is done, the same press would ask for the same thing again. It wouldn't once
 * the control offers something else, or when somebody comes back to it after what they have done elsewhere, at `acted`.
 */
export function isAtWork(control: Element, acted: number): boolean {
  if (control.getAttribute('aria-busy') === 'true') return true;
  const work = works.get(control);
  return !!work?.open && work.begun > acted && work.promise === promiseOf(control);
}

/** Whoever knows what a press of the control has set off says so. */
export function keepAtWork(control: Element, done: Promise<unknown>): void {
  let work = works.get(control);
  if (!work?.open)
    works.set(control, (work = { promise: promiseOf(control), begun: performance.now(), open: 0 }));
  const { open } = work;
  work.open = open + 1;
  const end = () => work.open--;
  done.then(end, end);
}
