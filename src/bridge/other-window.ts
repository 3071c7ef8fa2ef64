/** A copy for another window. What means nothing there, as a reference of the store's, is left out: the rest serves. */
export function forOtherWindow<T>(value: T): T {
  try {
    return structuredClone(value);
  } catch {
    return withoutBound(value) as T;
  }
}

function withoutBound(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutBound).filter((entry) => entry !== undefined);
  if (!isPlain(value)) return copied(value);
  return Object.fromEntries(Object.entries(value).map(([name, entry]) => [name, withoutBound(entry)]));
}

/** Also of another window. */
function isPlain(value: unknown): value is object {
  if (typeof value !== 'object' || value === null) return false;
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
}

function copied(value: unknown): unknown {
  try {
    return structuredClone(value);
  } catch {
    return undefined;
  }
}
