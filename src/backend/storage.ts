type Browsers = 'localStorage' | 'sessionStorage';

/**
 * What the browser keeps from page to page. Where it won't, since cookies are blocked or its place is full, the page
 * remembers by itself for as long as it is there, and nothing else goes wrong.
 */
class Kept {
  private readonly refused = new Map<string, string>();

  constructor(private readonly name: Browsers) {}

  /** So are cookies then, and `navigator.cookieEnabled` doesn't always say so. */
  get isBlocked(): boolean {
    return !this.ask(() => true);
  }

  getItem(key: string): string | null {
    return this.refused.get(key) ?? this.ask((kept) => kept.getItem(key)) ?? null;
  }

  setItem(key: string, value: string): void {
    this.refused.set(key, value);
    this.ask((kept) => {
      kept.setItem(key, value);
      this.refused.delete(key);
    });
  }

  removeItem(key: string): void {
    this.refused.delete(key);
    this.ask((kept) => kept.removeItem(key));
  }

  clear(): void {
    this.refused.clear();
    this.ask((kept) => kept.clear());
  }

  keys(): string[] {
    return [...this.refused.keys(), ...(this.ask(Object.keys) ?? [])];
  }

  /** Even to look at it throws where cookies are blocked. */
  private ask<T>(work: (kept: Storage) => T): T | undefined {
    try {
      return work(globalThis[this.name]);
    } catch {
      return undefined;
    }
  }
}

/** For all pages of this browser. */
export const deviceStorage = new Kept('localStorage');
/** For this tab alone. */
export const tabStorage = new Kept('sessionStorage');
