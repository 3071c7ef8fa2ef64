/**
 * Short helpers for the page, most of which take either an id or the element itself and look it up
 * through `get`. It casts without checking: an id that isn't there gives null, whatever the type
 * says.
 */
type Target = HTMLElement | Document;

export const Dom = {
  get: <Element extends Target = HTMLElement>(id: string | Target): Element =>
    (typeof id === 'string' ? document.getElementById(id) : id) as Element,

  set(id: string | HTMLElement, text: string | number): void {
    Dom.get(id).textContent = String(text);
  },

  on<Kind extends keyof HTMLElementEventMap>(
    id: string | Target,
    kind: Kind,
    hear: (event: HTMLElementEventMap[Kind]) => void,
  ): void {
    Dom.get(id).addEventListener(kind, hear as EventListener);
  },

  blur({ target }: Event): void {
    (target as HTMLElement).blur();
  },

  toggleClassName(id: string | HTMLElement, name: string, on?: boolean): void {
    Dom.get(id).classList.toggle(name, on);
  },
};
