/** The document store's own way to write values. Whole numbers go as such, other values by their kind. */
export function encodeFields(fields: object): Record<string, unknown> {
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, encode(value)]));
}

function encode(value: unknown): unknown {
  if (value === null) return { nullValue: null };
  if (value instanceof Date) return { timestampValue: value.toISOString() };
  if (typeof value === 'boolean') return { booleanValue: value };
  if (typeof value === 'string') return { stringValue: value };
  if (typeof value === 'number')
    return Number.isSafeInteger(value)
      ? { integerValue: String(value) }
      : { doubleValue: Number.isFinite(value) ? value : String(value) };
  if (Array.isArray(value)) return { arrayValue: { values: value.map(encode) } };
  return { mapValue: { fields: encodeFields(value as object) } };
}

export function decodeFields(fields: object): Record<string, unknown> {
  return Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, decode(value as object)]));
}

function decode(wire: object): unknown {
  const [kind, value] = Object.entries(wire)[0] as [string, unknown];
  if (kind === 'integerValue') return Number(value);
  if (kind === 'mapValue') return decodeFields((value as { fields?: object }).fields ?? {});
  if (kind === 'arrayValue') return ((value as { values?: object[] }).values ?? []).map(decode);
  return value;
}
