/** Where the user was before a dialog or panel opened. */
const before = new WeakMap<Element, Element | null>();

export function comeFromHere(opening: Element): void {
  before.set(opening, document.activeElement);
}

/**
 * The user is back where they were. That may have closed since, as a menu does and dialogs that opened one another: then
 * where they were before it, or at the button that opens it.
 */
export function goBack(closing: Element): void {
  let place = cameFrom(closing);
  while (place instanceof HTMLElement) {
    place.focus({ preventScroll: true });
    if (document.activeElement === place) return;
    const around = place.closest('dialog, [role=dialog], [popover]');
    place = around && (cameFrom(around) ?? document.querySelector(`[popovertarget="${around.id}"]`));
  }
}

/** Asked once, so that two that opened each other lead nobody in a circle. */
function cameFrom(layer: Element): Element | null | undefined {
  const place = before.get(layer);
  before.delete(layer);
  return place;
}
