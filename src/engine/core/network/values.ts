/*
 * Turns plain data into bytes and back. A value is one tag byte and then its content; lists and
 * maps give their count first and then write their entries the same way. `readValue` mirrors
 * `writeValue` step by step, so a change to one needs the same change in the other.
 */
import { ByteReader, ByteWriter, WireError } from './bytes';

/** What a command can carry: plain data, as in JSON. */
export type Value =
  undefined | null | boolean | number | string | readonly Value[] | { readonly [key: string]: Value };

/**
 * These numbers are what travels, so a new tag in the middle would change the meaning of those
 * after it.
 */
const enum Tag {
  Nothing,
  Null,
  False,
  True,
  Whole,
  Number,
  Text,
  List,
  Map,
}

/**
 * The outermost value has depth 0: one inside twelve lists or maps is still read, one inside
 * thirteen is refused. This bounds the recursion.
 */
const DEEPEST = 12;

export function writeValue(writer: ByteWriter, value: Value): void {
  if (value === undefined) writer.byte(Tag.Nothing);
  else if (value === null) writer.byte(Tag.Null);
  else if (typeof value === 'boolean') writer.byte(value ? Tag.True : Tag.False);
  else if (typeof value === 'number') writeNumber(writer, value);
  else if (typeof value === 'string') writer.byte(Tag.Text).text(value);
  else if (isList(value)) {
    writer.byte(Tag.List).count(value.length);
    for (const entry of value) writeValue(writer, entry);
  } else writeMap(writer, value);
}

function isList(value: readonly Value[] | { readonly [key: string]: Value }): value is readonly Value[] {
  return Array.isArray(value);
}

function writeNumber(writer: ByteWriter, value: number): void {
  // Fractions, NaN and the infinities aren't integers, and -0 would lose its sign as a whole
  // number. 2 ** 48 - 1 still goes as `Whole`, 2 ** 48 as a double.
  const small = Number.isInteger(value) && Math.abs(value) < 2 ** 48 && !Object.is(value, -0);
  if (small) writer.byte(Tag.Whole).signed(value);
  else writer.byte(Tag.Number).double(value);
}

/** Fields without a value are left out, as JSON does. */
function writeMap(writer: ByteWriter, map: { readonly [key: string]: Value }): void {
  // Filtered before counting, since the reader expects exactly as many fields as the count says.
  // In a list `undefined` keeps its place instead.
  const fields = Object.entries(map).filter(([, value]) => value !== undefined);
  writer.byte(Tag.Map).count(fields.length);
  for (const [key, value] of fields) writeValue(writer.text(key), value);
}

export function readValue(reader: ByteReader, depth = 0): Value {
  if (depth > DEEPEST) throw new WireError('a value is nested too deeply');
  const tag = reader.byte() as Tag;
  switch (tag) {
    case Tag.Nothing:
      return undefined;
    case Tag.Null:
      return null;
    case Tag.False:
    case Tag.True:
      return tag === Tag.True;
    case Tag.Whole:
      return reader.signed();
    case Tag.Number:
      return reader.double();
    case Tag.Text:
      return reader.text();
    case Tag.List:
      return Array.from({ length: entries(reader) }, () => readValue(reader, depth + 1));
    case Tag.Map:
      return readMap(reader, depth);
    default:
      throw new WireError(`there is no kind of value ${String(tag)}`);
  }
}

function readMap(reader: ByteReader, depth: number): Value {
  const map: { [key: string]: Value } = {};
  for (let left = entries(reader); left > 0; left--) {
    const key = reader.text();
    // Assigning to this key would set the object's prototype instead of adding a field.
    if (key === '__proto__') throw new WireError('a field has a forbidden name');
    map[key] = readValue(reader, depth + 1);
  }
  return map;
}

/** An entry takes at least one byte, so a false count is caught before room is made for it. */
function entries(reader: ByteReader): number {
  const count = reader.count();
  if (count > reader.left) throw new WireError('a list is longer than its message');
  return count;
}
