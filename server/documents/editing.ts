import { getField, own } from './paths';
import { checkName, type Value, type ValueMap } from './value';

/** A document's fields while a write changes them. What they lie in is copied once, however many of them change. */
export class Editing {
  private readonly copies = new Set<ValueMap>();
  /** Those into which something new was put, behind all others. */
  private readonly grown = new Set<ValueMap>();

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
      if (copy !== inner) this.add(place, name, { mapValue: { fields: copy } });
      place = copy;
    }
    const name = path.at(-1)!;
    if (!value) delete place[name];
    else this.add(place, name, value);
  }

  private add(place: ValueMap, name: string, value: Value): void {
    if (!Object.hasOwn(place, name)) this.grown.add(place);
    place[name] = value;
  }

  /** The fields as they are stored: names in order. */
  done(fields = this.fields): ValueMap {
    if (!this.copies.has(fields)) return fields;
    for (const name in fields) {
      const inner = fields[name]!.mapValue?.fields;
      const done = inner && this.done(inner);
      if (done !== inner) fields[name] = { mapValue: { fields: done } };
    }
    if (!this.grown.has(fields)) return fields;
    return Object.fromEntries(Object.entries(fields).sort(([one], [other]) => (one < other ? -1 : 1)));
  }

  private copyOf(fields: ValueMap): ValueMap {
    if (this.copies.has(fields)) return fields;
    const copy = { ...fields };
    this.copies.add(copy);
    return copy;
  }
}
