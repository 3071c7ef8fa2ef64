/** What happened, by name, with the arguments its listeners get. */
export type EventMap<E> = { [K in keyof E]: unknown[] };

/** What `on` returns and `off` takes. */
export interface Listener {
  readonly name: PropertyKey;
  readonly call: (...args: unknown[]) => void;
}

/**
 * Typed events. Lists are replaced, never changed, so a listener may add or remove others (or itself)
 * while an event is being delivered; those who were there when it began all hear it.
 */
export class Emitter<E extends EventMap<E>> {
  private listeners: Map<PropertyKey, readonly Listener[]> | null = null;

  /**
   * Calls back at each event of that name.
   *
   * @returns What `off` takes.
   * @example
   * const listener = engine.on('stepped', (delta) => console.log(`${delta} ms`));
   * engine.off(listener);
   */
  on<K extends keyof E>(name: K, call: (...args: E[K]) => void): Listener {
    const listener: Listener = { name, call: call as Listener['call'] };
    this.listeners ??= new Map();
    this.listeners.set(name, [...(this.listeners.get(name) ?? []), listener]);
    return listener;
  }

  /** Hears the next event only. */
  once<K extends keyof E>(name: K, call: (...args: E[K]) => void): Listener {
    const listener = this.on(name, (...args: E[K]) => {
      this.off(listener);
      call(...args);
    });
    return listener;
  }

  off(listener: Listener): void {
    const rest = this.listeners?.get(listener.name)?.filter((other) => other !== listener);
    if (!rest) return;
    if (rest.length > 0) this.listeners?.set(listener.name, rest);
    else this.listeners?.delete(listener.name);
  }

  emit<K extends keyof E>(name: K, ...args: E[K]): void {
    const listeners = this.listeners?.get(name);
    if (!listeners) return;
    for (const listener of listeners) listener.call(...args);
  }

  hears(name: keyof E): boolean {
    return this.listeners?.has(name) ?? false;
  }

  /** Forgets every listener. */
  protected silence(): void {
    this.listeners = null;
  }
}
