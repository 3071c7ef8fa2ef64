import { copyOf } from './merge';

/** Where a record was read, and what stood there. */
export class Origin {
  readonly #read: () => object;

  /** `read` gives a fresh copy at each call. */
  constructor(
    readonly path: string,
    read: () => object,
  ) {
    this.#read = read;
  }

  fields(): object {
    return this.#read();
  }

  /** The same, but for fields of which the store and the record's holder have agreed since. */
  with(fields: object): Origin {
    const agreed = copyOf({ ...fields });
    return new Origin(this.path, () => ({ ...this.fields(), ...copyOf(agreed) }));
  }
}

/**
 * Copies made with `{ ...record }` keep it. What is sent to another page or turned into JSON does not: there a record is
 * plain data.
 */
const ORIGIN = Symbol('origin');

export function originOf(record: object): Origin | undefined {
  return (record as { [ORIGIN]?: Origin })[ORIGIN];
}

/** Notes what a record was when its holder got it: whatever differs later is the holder's own change. */
export function withOrigin<T extends object>(record: T, origin: Origin | undefined): T {
  if (origin) (record as { [ORIGIN]?: Origin })[ORIGIN] = origin;
  return record;
}

/** Takes a record as it is now for the one that stands at the path; or `stored`, where the two differ. */
export function adopt<T extends object>(record: T, path: string, stored: object = record): T {
  const fields = copyOf({ ...stored });
  return withOrigin(record, new Origin(path, () => copyOf(fields)));
}

/** The store holds these fields by now: that the record has them too is no change of its holder's. */
export function settle<T extends object>(record: T, fields: Partial<T>): T {
  return withOrigin(record, originOf(record)?.with(fields));
}
