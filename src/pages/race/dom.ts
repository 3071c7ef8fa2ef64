const memory = new Map<string, string>();

/** Some browsers keep nothing for pages inside others. */
function openStorage(): Pick<Storage, 'getItem' | 'setItem'> {
  try {
    return window.localStorage;
  } catch {
    return {
      getItem: (key) => memory.get(key) ?? null,
      setItem: (key, value) => void memory.set(key, value),
    };
  }
}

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

  storage: openStorage(),
};
