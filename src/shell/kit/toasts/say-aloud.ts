/** Newer browsers know it. */
type Notifier = Element & { ariaNotify?(text: string): void };

/** The dialog before the page: while it stands there, readers hear nothing but what comes from within it. */
export const dialogInUse = (): Element | null => document.activeElement?.closest('dialog:modal') ?? null;

/** Says something to whoever hears the page, once. */
export function sayAloud(text: string): void {
  const place: Notifier = dialogInUse() ?? document.body;
  if (place.ariaNotify) place.ariaNotify(text);
  else sayIn(place, text);
}

/** For browsers that can't: readers tell what comes into a place that they know already. */
function sayIn(within: Element, text: string): void {
  const place = document.createElement('p');
  place.className = 'for-readers';
  place.role = 'status';
  within.append(place);
  setTimeout(() => (place.textContent = text), 100);
  setTimeout(() => place.remove(), 5000);
}
