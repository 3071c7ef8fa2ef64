import { deviceStorage } from '../../backend/storage';

/** What one person's phone remembers on this device. */
export class Kept<T> {
  private readonly place: string;

  constructor(
    name: string,
    uid: string,
    private value: T,
  ) {
    this.place = `phone.${name}.${uid}`;
    try {
      const stored = deviceStorage.getItem(this.place);
      if (stored) this.value = JSON.parse(stored) as T;
    } catch {
      // Somebody else has written there.
    }
  }

  get(): T {
    return this.value;
  }

  set(value: T): void {
    this.value = value;
    deviceStorage.setItem(this.place, JSON.stringify(value));
  }
}
