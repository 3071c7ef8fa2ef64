/** What one person's phone remembers on this device. Without storage it forgets with the page. */
export class Kept<T> {
  private readonly place: string;

  constructor(
    name: string,
    uid: string,
    private value: T,
  ) {
    this.place = `phone.${name}.${uid}`;
    try {
      const stored = localStorage.getItem(this.place);
      if (stored) this.value = JSON.parse(stored) as T;
    } catch {
      // Storage is closed to this page.
    }
  }

  get(): T {
    return this.value;
  }

  set(value: T): void {
    this.value = value;
    try {
      localStorage.setItem(this.place, JSON.stringify(value));
    } catch {
      // The same.
    }
  }
}
