/** The stored value when it is true in the loose sense, else the field's default: the rule of every record's `parse`. */
export function stored<T>(value: T | null | undefined, missing: NoInfer<T>): T {
  return value ? value : missing;
}

/** A copy without fields that are undefined, at any depth: the form that a store gives back. */
export function withoutAbsent<T>(value: T): T {
  if (Array.isArray(value)) return value.map((entry) => withoutAbsent(entry)) as T;
  if (typeof value !== 'object' || value === null || Object.getPrototypeOf(value) !== Object.prototype)
    return value;
  const present = Object.entries(value).filter(([, entry]) => entry !== undefined);
  return Object.fromEntries(present.map(([key, entry]) => [key, withoutAbsent(entry)])) as T;
}
