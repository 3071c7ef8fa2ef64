/*
 * Works out fields whose new value depends on the stored one or on the server's clock.
 * `transformed` takes the first kind of change that is set and brings the client's values into
 * stored form before it compares or adds them. The value from before is not changed in place:
 * `write.ts` puts the returned one into the document.
 */
import { identityOf } from './compare';
import { timeText } from './clock';
import { invalid } from './errors';
import { normalValue, type Value } from './value';

/** A change that the store works out itself, so that two people's changes at once both count. */
export interface Transform {
  fieldPath: string;
  setToServerValue?: 'REQUEST_TIME';
  increment?: Value;
  appendMissingElements?: { values?: Value[] };
  removeAllFromArray?: { values?: Value[] };
}

const empty: Value = { nullValue: null };

/** The field's new value, and the result that the client is told (lists it works out itself). */
export function transformed(
  transform: Transform,
  before: Value | undefined,
  time: number,
): { value: Value; result: Value } {
  if (transform.setToServerValue) {
    const value = { timestampValue: timeText(time) };
    return { value, result: value };
  }
  if (transform.increment) {
    const value = sum(before, normalValue(transform.increment));
    return { value, result: value };
  }
  // A missing field, or one that holds no list, counts as an empty list and is replaced by one.
  const list = before?.arrayValue?.values ?? [];
  if (transform.appendMissingElements) {
    const there = new Set(list.map(identityOf));
    const missing = valuesIn(transform.appendMissingElements).filter((value) => {
      // The set grows only for a value it lacks, so [1] with [2, 2] appended becomes [1, 2].
      const { size } = there;
      return there.add(identityOf(value)).size > size;
    });
    return { value: { arrayValue: { values: [...list, ...missing] } }, result: empty };
  }
  if (transform.removeAllFromArray) {
    const gone = new Set(valuesIn(transform.removeAllFromArray).map(identityOf));
    const values = list.filter((one) => !gone.has(identityOf(one)));
    return { value: { arrayValue: { values } }, result: empty };
  }
  throw invalid('The change of a field is of unknown kind.');
}

const valuesIn = ({ values = [] }: { values?: Value[] }) => values.map((value) => normalValue(value));

const largest = 2n ** 63n - 1n;

function sum(before: Value | undefined, by: Value): Value {
  if (by.integerValue === undefined && by.doubleValue === undefined)
    throw invalid('Only numbers can be added.');
  // Where no number was before, the addend itself becomes the value.
  if (before?.integerValue === undefined && before?.doubleValue === undefined) return by;
  if (before.integerValue !== undefined && by.integerValue !== undefined) {
    const total = BigInt(before.integerValue) + BigInt(by.integerValue);
    // A sum beyond 64 bits stops at the border: 9223372036854775807 plus 1 stays
    // 9223372036854775807.
    const held = total > largest ? largest : total < -largest - 1n ? -largest - 1n : total;
    return { integerValue: held.toString() };
  }
  const total = Number(before.integerValue ?? before.doubleValue) + Number(by.integerValue ?? by.doubleValue);
  return normalValue({ doubleValue: total });
}
