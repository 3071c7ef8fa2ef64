/*
 * Puts any two stored values into one total order and derives a text by which equal values can be
 * found. `compareValues` first sets the kinds against each other by rank and looks inside only
 * when both are of one kind. Lists and maps go through it again for what they contain, so the same
 * order holds at any depth. Results count by their sign alone.
 */
import type { Value, ValueMap } from './value';

/** The store's order of kinds: any text sorts after any number, and so on. */
const enum Rank {
  /**
   * Members count up from 0 and `compareValues` subtracts them, so moving a line changes how mixed
   * kinds sort: a text (4) against a number (2) gives 2, hence comes later.
   */
  Null,
  Boolean,
  Number,
  Time,
  Text,
  Bytes,
  Reference,
  Point,
  List,
  Map,
}

export function rankOf(value: Value): number {
  // Tested against undefined, since an empty text, 0 and false are values too. The kinds held as
  // objects can be tested by truth.
  if (value.stringValue !== undefined) return Rank.Text;
  if (value.integerValue !== undefined || value.doubleValue !== undefined) return Rank.Number;
  if (value.booleanValue !== undefined) return Rank.Boolean;
  if (value.timestampValue !== undefined) return Rank.Time;
  if (value.geoPointValue) return Rank.Point;
  if (value.arrayValue) return Rank.List;
  if (value.mapValue) return Rank.Map;
  if (value.bytesValue !== undefined) return Rank.Bytes;
  if (value.referenceValue !== undefined) return Rank.Reference;
  return Rank.Null;
}

export function compareValues(a: Value, b: Value): number {
  const rank = rankOf(a);
  if (rank !== rankOf(b)) return rank - rankOf(b);
  switch (rank) {
    case Rank.Text:
      return compareText(a.stringValue!, b.stringValue!);
    case Rank.Number:
      return compareNumbers(a, b);
    case Rank.Boolean:
      return Number(a.booleanValue) - Number(b.booleanValue);
    case Rank.Time:
      // Comparing as text is right only for times in the one stored form that `normalTime` gives,
      // with its fixed width.
      return compareText(a.timestampValue!, b.timestampValue!);
    case Rank.Point:
      return comparePoints(a, b);
    case Rank.Bytes:
      // Decoded first, because base64 letters don't sort as their bytes do: "+" stands for 62 but
      // comes before "A", which stands for 0.
      return Buffer.compare(Buffer.from(a.bytesValue!, 'base64'), Buffer.from(b.bytesValue!, 'base64'));
    case Rank.Reference:
      return comparePaths(a.referenceValue!, b.referenceValue!);
    case Rank.List:
      return compareLists(a.arrayValue!.values ?? [], b.arrayValue!.values ?? []);
    case Rank.Map:
      return compareMaps(a.mapValue!.fields ?? {}, b.mapValue!.fields ?? {});
    default:
      return 0;
  }
}

/** Equal as filters mean it: 1 and 1.0 are, NaN is equal to itself. */
export const equalValues = (a: Value, b: Value) => compareValues(a, b) === 0;

/** A text that equal values have in common, for finding one among many. */
export function identityOf(value: Value): string {
  if (value.integerValue !== undefined) return String(value.integerValue);
  if (value.doubleValue !== undefined) {
    const number = Number(value.doubleValue);
    // A whole double reads like the integer: 1.0 gives "1", and 1e21 gives all its digits instead
    // of "1e+21".
    return Number.isInteger(number) ? String(BigInt(number)) : String(number);
  }
  if (value.arrayValue) return `[${(value.arrayValue.values ?? []).map(identityOf).join()}]`;
  // The quotes of JSON keep the text "1" apart from the number 1.
  if (!value.mapValue) return JSON.stringify(value);
  // Equal maps may list their fields in different orders. Any fixed order will do here, so the
  // plain comparison is enough.
  const fields = Object.entries(value.mapValue.fields ?? {}).sort(([a], [b]) => (a < b ? -1 : 1));
  return `{${fields.map(([name, inner]) => `${JSON.stringify(name)}:${identityOf(inner)}`).join()}}`;
}

/**
 * By code point. The language's own comparison goes by 16-bit units and would put an emoji before some
 * rarer letters.
 */
export function compareText(a: string, b: string): number {
  if (a === b) return 0;
  const length = Math.min(a.length, b.length);
  for (let i = 0; i < length; i++) {
    const x = a.charCodeAt(i);
    const y = b.charCodeAt(i);
    // Surrogates make up the code points above 0xFFFF. U+1F600 begins with 0xD83D, yet must follow
    // U+FF5E, so a surrogate wins against any other unit.
    if (x !== y) return isSurrogate(x) === isSurrogate(y) ? x - y : isSurrogate(x) ? 1 : -1;
  }
  return a.length - b.length;
}

const isSurrogate = (unit: number) => unit >= 0xd800 && unit <= 0xdfff;

/** Document names, segment by segment. */
export function comparePaths(a: string, b: string): number {
  // Compared whole, "a-b" would come before "a/b", as "-" is less than "/". By segments "a" comes
  // first.
  const left = a.split('/');
  const right = b.split('/');
  for (let i = 0; i < Math.min(left.length, right.length); i++) {
    const order = compareText(left[i]!, right[i]!);
    if (order) return order;
  }
  return left.length - right.length;
}

function compareNumbers(a: Value, b: Value): number {
  // As plain numbers 9007199254740993 and 9007199254740992 would be equal, so two integers are
  // compared exactly.
  if (a.integerValue !== undefined && b.integerValue !== undefined) {
    const [x, y] = [BigInt(a.integerValue), BigInt(b.integerValue)];
    return x < y ? -1 : x > y ? 1 : 0;
  }
  const x = Number(a.integerValue ?? a.doubleValue);
  const y = Number(b.integerValue ?? b.doubleValue);
  // NaN comes before all other numbers: NaN against 1 gives 0 - 1 = -1, and two NaN give 0.
  if (Number.isNaN(x) || Number.isNaN(y)) return Number(Number.isNaN(y)) - Number(Number.isNaN(x));
  return x < y ? -1 : x > y ? 1 : 0;
}

function comparePoints(a: Value, b: Value): number {
  const { latitude = 0, longitude = 0 } = a.geoPointValue!;
  const { latitude: otherLatitude = 0, longitude: otherLongitude = 0 } = b.geoPointValue!;
  return latitude - otherLatitude || longitude - otherLongitude;
}

function compareLists(a: Value[], b: Value[]): number {
  for (let i = 0; i < Math.min(a.length, b.length); i++) {
    const order = compareValues(a[i]!, b[i]!);
    if (order) return order;
  }
  return a.length - b.length;
}

function compareMaps(a: ValueMap, b: ValueMap): number {
  const left = Object.keys(a).sort(compareText);
  const right = Object.keys(b).sort(compareText);
  for (let i = 0; i < Math.min(left.length, right.length); i++) {
    // Names decide before values, and both before the count: {a: 2} comes after {a: 1, b: 1}, but
    // {a: 1, c: 0} before {b: 0}.
    const order = compareText(left[i]!, right[i]!) || compareValues(a[left[i]!]!, b[right[i]!]!);
    if (order) return order;
  }
  return left.length - right.length;
}
