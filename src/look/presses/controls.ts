const FIELDS = ['button', 'checkbox', 'file', 'image', 'radio', 'reset', 'submit'];
const ROLES = ['button', 'checkbox', 'link', 'menuitem', 'menuitemradio', 'option', 'radio', 'switch', 'tab'];

/** What does something when it is pressed. */
export const CONTROLS = [
  ...['button', 'a', 'summary'],
  ...FIELDS.map((type) => `input[type=${type}]`),
  ...ROLES.map((role) => `[role=${role}]`),
].join();

export const controlAt = (target: EventTarget | null): Element | null =>
  target instanceof Element ? target.closest(CONTROLS) : null;

/** It, or what it stands in, is meant to be pressed many times in a row: `data-quick` says so. */
export const isQuick = (control: Element): boolean => control.closest('[data-quick]') !== null;

const STATES = ['aria-label', 'aria-pressed', 'aria-checked', 'aria-selected', 'aria-expanded'];

/** What a control promises to do. Its line belongs to that: "Accept" is another button once another offer stands beside it. */
export function promiseOf(control: Element): string {
  const line = control.closest('li, tr') ?? control;
  const states = STATES.map((name) => control.getAttribute(name));
  // Clocks run.
  return [...states, line.textContent].join('|').replace(/\d+:\d\d/g, '');
}
