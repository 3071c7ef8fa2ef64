import { getField, own } from './paths';
import { checkName, type Value, type ValueMap } from './value';

/** A document's fields while a write changes them. What they lie in is copied once, however many of them change. */
export class Editing {
  private readonly copies = new Set<ValueMap>();

  constructor(private fields: ValueMap) {}

  get(path: readonly string[]): Value | undefined {
    return getField(this.fields, path);
  }

  /** Replaces a field or takes it out; maps on the way are made where missing. */
  put(path: readonly string[], value: Value | undefined): void {
    const names = path.slice(0, -1);
    if (value) path.forEach(checkName);
    else if (names.length && !this.get(names)?.mapValue) return;
    let place = (this.fields = this.copyOf(this.fields));
    for (const name of names) {
      const inner = own(place, name)?.mapValue?.fields;
      const copy = this.copyOf(inner ?? {});
      if (copy !== inner) place[name] = { mapValue: { fields: copy } };
      place = copy;
    }
    const name = path.at(-1)!;
    if (value) place[name] = value;
    else delete place[name];
  }

  /** The fields as they are stored: names in order. */
  done(fields = this.fields): ValueMap {
    if (!this.copies.has(fields)) return fields;
    const ordered: ValueMap = {};
    for (const name of Object.keys(fields).sort()) {
      const value = fields[name]!;
      const inner = value.mapValue?.fields;
      ordered[name] = inner && this.copies.has(inner) ? { mapValue: { fields: this.done(inner) } } : value;
    }
    return ordered;
  }

  private copyOf(fields: ValueMap): ValueMap {
    if (this.copies.has(fields)) return fields;
    const copy = { ...fields };
    this.copies.add(copy);
    return copy;
  }
}
